# Fonts and flags come from Debian's packages; the game finds them beside its own content.
set(ASSETS ${CMAKE_SOURCE_DIR}/content)
file(COPY /usr/share/fonts/truetype/materialdesignicons-webfont/materialdesignicons-webfont.ttf
          /usr/share/fonts/truetype/roboto-fontface/roboto-condensed/Roboto-Condensed-BoldItalic.ttf
          /usr/share/fonts/truetype/roboto-fontface/roboto-condensed/Roboto-Condensed-Bold.ttf
          /usr/share/fonts/truetype/roboto/unhinted/RobotoCondensed-BoldItalic.ttf
          /usr/share/fonts/truetype/roboto/unhinted/RobotoCondensed-Bold.ttf
          /usr/share/fonts/opentype/inter/Inter-Medium.otf
          /usr/share/fonts/opentype/inter/Inter-Bold.otf
     DESTINATION ${ASSETS}/Fonts)
file(COPY /usr/share/iso-flags-png-320x240/ DESTINATION ${ASSETS}/Flags FILES_MATCHING PATTERN "*.png")
