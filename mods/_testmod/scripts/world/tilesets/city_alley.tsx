<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="city_alley" tilewidth="40" tileheight="40" tilecount="110" columns="11">
 <image source="../../../assets/sprites/tilesets/city_alley.png" width="440" height="400" />
</tileset>
