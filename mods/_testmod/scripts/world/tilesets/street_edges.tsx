<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="street_edges" tilewidth="40" tileheight="40" tilecount="208" columns="13">
 <image source="../../../assets/sprites/tilesets/street_edges.png" width="520" height="640" />
</tileset>
