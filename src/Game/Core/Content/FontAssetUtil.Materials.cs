/*
 * Names keys as compile-time constants, so that a misspelt name fails to compile where a misspelt
 * string would only fail to match at run time. They fall into two groups, and each key begins with
 * the key of a main font declared in the class's other half: CHAT_FONT_ASSET_KEY for Chat,
 * DEFULAT_FONT_ASSET_KEY for Ui. The values have to match the names of the assets letter for
 * letter, spaces, hyphens and underscores included.
 */
namespace Solvira.Core.Utils;

/// <summary>The keys of the main fonts' outlines and shadows.</summary>
public static partial class FontAssetUtil
{
    /// <summary>
    /// After "NotoSans-Bold SDF - " the parts are joined by underscores, as in
    /// "Medium_Outline_White_p4". The endings differ from colour to colour: the plain medium
    /// outline has p4 and p6, the white one p4 and p8.
    /// </summary>
    public static class Chat
    {
        public const string Medium = "NotoSans-Bold SDF - Medium";
        public const string MediumOutlineP4 = "NotoSans-Bold SDF - Medium_Outline_p4";
        public const string MediumOutlineP6 = "NotoSans-Bold SDF - Medium_Outline_p6";
        public const string MediumOutlineWhiteP4 = "NotoSans-Bold SDF - Medium_Outline_White_p4";
        public const string MediumOutlineWhiteP8 = "NotoSans-Bold SDF - Medium_Outline_White_p8";
        public const string MediumOutlineShadow = "NotoSans-Bold SDF - Medium_Outline_Shadow";
        public const string Outline = "NotoSans-Bold SDF - Outline";
        public const string OutlineWhite = "NotoSans-Bold SDF - Outline_White";
        public const string OutlineBrown = "NotoSans-Bold SDF - Outline_Brown";
        public const string MediumOutlineBrown = "NotoSans-Bold SDF - Medium_Outline_Brown";
        public const string Shadow = "NotoSans-Bold SDF - Shadow";
        public const string ShadowWhite = "NotoSans-Bold SDF - Shadow_White";
        public const string ShadowTalk = "NotoSans-Bold SDF - Shadow_Talk";
        public const string ShadowPresent = "NotoSans-Bold SDF - Shadow_Present";
        public const string ShadowPlay = "NotoSans-Bold SDF - Shadow_Play";
        public const string ShadowMenuIcons = "NotoSans-Bold SDF - Shadow_MenuIcons";
    }

    /// <summary>
    /// Here "_Medium" belongs to the part before " - ", unlike in Chat, and the parts of an outline
    /// are joined by hyphens.
    /// </summary>
    public static class Ui
    {
        public const string Medium = "NotoSans-Bold UI_Medium";
        public const string MediumOutlineWhiteM = "NotoSans-Bold UI_Medium - Outline-White-M";
        public const string MediumOutlineWhiteL = "NotoSans-Bold UI_Medium - Outline-White-L";
        public const string MediumOutlineDarkBrownM = "NotoSans-Bold UI_Medium - Outline-DarkBrown-M";
        public const string MediumOutlineBlackM = "NotoSans-Bold UI_Medium - Outline-Black-M";
        public const string MediumOutlineBlackL = "NotoSans-Bold UI_Medium - Outline-Black-L";
        /// <summary>
        /// A shadow's key can't be built from its outline's by one fixed ending: this one adds
        /// "_Shadow-B-p0-s4", while OutlineBlackLShadow adds "_Shadow-B-p10-s10".
        /// </summary>
        public const string MediumOutlineBlackLShadow = "NotoSans-Bold UI_Medium - Outline-Black-L_Shadow-B-p0-s4";
        public const string OutlineWhiteS = "NotoSans-Bold UI - Outline-White-S";
        public const string OutlineWhiteM = "NotoSans-Bold UI - Outline-White-M";
        public const string OutlineWhiteL = "NotoSans-Bold UI - Outline-White-L";
        public const string OutlineLightBrownM = "NotoSans-Bold UI - Outline-LightBrown-M";
        public const string OutlineBlackS = "NotoSans-Bold UI - Outline-Black-S";
        public const string OutlineBlackM = "NotoSans-Bold UI - Outline-Black-M";
        public const string OutlineBlackMShadow = "NotoSans-Bold UI - Outline-Black-M_Shadow-B-p0-s6";
        public const string OutlineBlackL = "NotoSans-Bold UI - Outline-Black-L";
        public const string OutlineBlackLShadow = "NotoSans-Bold UI - Outline-Black-L_Shadow-B-p10-s10";
        public const string BoldOutlineWhiteS = "NotoSans-Bold UI - Bold_Outline-White-S";
        public const string BoldOutlineBlackS = "NotoSans-Bold UI - Bold_Outline-Black-S";
    }
}
