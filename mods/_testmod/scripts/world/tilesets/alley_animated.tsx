<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="alley_animated" tilewidth="40" tileheight="40" tilecount="33" columns="3">
 <image source="../../../assets/sprites/tilesets/alley_animated.png" width="120" height="440" />
 <tile id="3">
  <animation>
   <frame tileid="3" duration="1000" />
   <frame tileid="4" duration="1000" />
   <frame tileid="5" duration="1000" />
   <frame tileid="3" duration="1000" />
  </animation>
 </tile>
 <tile id="6">
  <animation>
   <frame tileid="6" duration="1000" />
   <frame tileid="7" duration="1000" />
   <frame tileid="8" duration="1000" />
   <frame tileid="6" duration="1000" />
  </animation>
 </tile>
 <tile id="9">
  <animation>
   <frame tileid="9" duration="1000" />
   <frame tileid="10" duration="1000" />
   <frame tileid="11" duration="1000" />
   <frame tileid="9" duration="1000" />
  </animation>
 </tile>
 <tile id="12">
  <animation>
   <frame tileid="12" duration="1000" />
   <frame tileid="13" duration="1000" />
   <frame tileid="14" duration="1000" />
   <frame tileid="12" duration="1000" />
  </animation>
 </tile>
 <tile id="15">
  <animation>
   <frame tileid="15" duration="1000" />
   <frame tileid="16" duration="1000" />
   <frame tileid="17" duration="1000" />
   <frame tileid="15" duration="1000" />
  </animation>
 </tile>
 <tile id="18">
  <animation>
   <frame tileid="18" duration="1000" />
   <frame tileid="19" duration="1000" />
   <frame tileid="20" duration="1000" />
   <frame tileid="18" duration="1000" />
  </animation>
 </tile>
 <tile id="21">
  <animation>
   <frame tileid="21" duration="1000" />
   <frame tileid="22" duration="1000" />
   <frame tileid="23" duration="1000" />
   <frame tileid="21" duration="1000" />
  </animation>
 </tile>
 <tile id="24">
  <animation>
   <frame tileid="24" duration="1000" />
   <frame tileid="25" duration="1000" />
   <frame tileid="26" duration="1000" />
   <frame tileid="24" duration="1000" />
  </animation>
 </tile>
 <tile id="27">
  <animation>
   <frame tileid="27" duration="1000" />
   <frame tileid="28" duration="1000" />
   <frame tileid="29" duration="1000" />
   <frame tileid="27" duration="1000" />
  </animation>
 </tile>
 <tile id="30">
  <animation>
   <frame tileid="30" duration="1000" />
   <frame tileid="31" duration="1000" />
   <frame tileid="32" duration="1000" />
   <frame tileid="30" duration="1000" />
  </animation>
 </tile>
</tileset>
