<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="letters" tilewidth="8" tileheight="8" spacing="1" margin="2" tilecount="6" columns="3">
 <image source="../../../assets/sprites/letters.png" width="30" height="21"/>
 <tile id="5">
  <animation>
   <frame tileid="5" duration="1000"/>
   <frame tileid="3" duration="1000"/>
   <frame tileid="4" duration="1000"/>
  </animation>
 </tile>
</tileset>
