<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="alley_buildings_glitch" tilewidth="40" tileheight="40" tilecount="72" columns="8">
 <image source="../../../assets/sprites/tilesets/alley_buildings_glitch.png" width="320" height="360" />
 <tile id="8">
  <animation>
   <frame tileid="8" duration="1000" />
   <frame tileid="9" duration="1000" />
   <frame tileid="10" duration="1000" />
   <frame tileid="11" duration="1000" />
  </animation>
 </tile>
 <tile id="12">
  <animation>
   <frame tileid="12" duration="1000" />
   <frame tileid="13" duration="1000" />
   <frame tileid="14" duration="1000" />
   <frame tileid="15" duration="1000" />
  </animation>
 </tile>
 <tile id="16">
  <animation>
   <frame tileid="16" duration="1000" />
   <frame tileid="17" duration="1000" />
   <frame tileid="18" duration="1000" />
   <frame tileid="19" duration="1000" />
  </animation>
 </tile>
 <tile id="20">
  <animation>
   <frame tileid="20" duration="1000" />
   <frame tileid="21" duration="1000" />
   <frame tileid="22" duration="1000" />
   <frame tileid="23" duration="1000" />
  </animation>
 </tile>
 <tile id="24">
  <animation>
   <frame tileid="24" duration="1000" />
   <frame tileid="25" duration="1000" />
   <frame tileid="26" duration="1000" />
   <frame tileid="27" duration="1000" />
  </animation>
 </tile>
 <tile id="28">
  <animation>
   <frame tileid="28" duration="1000" />
   <frame tileid="29" duration="1000" />
   <frame tileid="30" duration="1000" />
   <frame tileid="31" duration="1000" />
  </animation>
 </tile>
 <tile id="32">
  <animation>
   <frame tileid="32" duration="1000" />
   <frame tileid="33" duration="1000" />
   <frame tileid="34" duration="1000" />
   <frame tileid="35" duration="1000" />
  </animation>
 </tile>
 <tile id="36">
  <animation>
   <frame tileid="36" duration="1000" />
   <frame tileid="37" duration="1000" />
   <frame tileid="38" duration="1000" />
   <frame tileid="39" duration="1000" />
  </animation>
 </tile>
 <tile id="40">
  <animation>
   <frame tileid="40" duration="1000" />
   <frame tileid="41" duration="1000" />
   <frame tileid="42" duration="1000" />
   <frame tileid="43" duration="1000" />
  </animation>
 </tile>
 <tile id="44">
  <animation>
   <frame tileid="44" duration="1000" />
   <frame tileid="45" duration="1000" />
   <frame tileid="46" duration="1000" />
   <frame tileid="47" duration="1000" />
  </animation>
 </tile>
 <tile id="48">
  <animation>
   <frame tileid="48" duration="1000" />
   <frame tileid="49" duration="1000" />
   <frame tileid="50" duration="1000" />
   <frame tileid="51" duration="1000" />
  </animation>
 </tile>
 <tile id="52">
  <animation>
   <frame tileid="52" duration="1000" />
   <frame tileid="53" duration="1000" />
   <frame tileid="54" duration="1000" />
   <frame tileid="55" duration="1000" />
  </animation>
 </tile>
 <tile id="56">
  <animation>
   <frame tileid="56" duration="1000" />
   <frame tileid="57" duration="1000" />
   <frame tileid="58" duration="1000" />
   <frame tileid="59" duration="1000" />
  </animation>
 </tile>
 <tile id="60">
  <animation>
   <frame tileid="60" duration="1000" />
   <frame tileid="61" duration="1000" />
   <frame tileid="62" duration="1000" />
   <frame tileid="63" duration="1000" />
  </animation>
 </tile>
 <tile id="64">
  <animation>
   <frame tileid="64" duration="1000" />
   <frame tileid="65" duration="1000" />
   <frame tileid="66" duration="1000" />
   <frame tileid="67" duration="1000" />
  </animation>
 </tile>
 <tile id="68">
  <animation>
   <frame tileid="68" duration="1000" />
   <frame tileid="69" duration="1000" />
   <frame tileid="70" duration="1000" />
   <frame tileid="71" duration="1000" />
  </animation>
 </tile>
</tileset>
