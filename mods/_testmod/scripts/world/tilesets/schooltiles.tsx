<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="schooltiles" tilewidth="40" tileheight="40" tilecount="108" columns="9">
 <image source="../../../assets/sprites/tilesets/bg_schooltiles_0.png" width="360" height="480" />
</tileset>
