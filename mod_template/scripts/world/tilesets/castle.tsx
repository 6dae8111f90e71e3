<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="castle" tilewidth="40" tileheight="40" tilecount="40" columns="4">
 <image source="../../../assets/sprites/tilesets/castle.png" width="160" height="400" />
</tileset>
