<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="alley" tilewidth="40" tileheight="40" tilecount="315" columns="15">
 <image source="../../../assets/sprites/tilesets/alley.png" width="600" height="840" />
</tileset>
