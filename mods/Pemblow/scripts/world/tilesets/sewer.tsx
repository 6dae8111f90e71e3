<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="sewer" tilewidth="40" tileheight="40" tilecount="324" columns="18">
 <image source="../../../assets/sprites/tilesets/sewer.png" width="720" height="720" />
</tileset>
