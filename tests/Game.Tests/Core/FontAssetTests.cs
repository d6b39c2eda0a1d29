/*
 * Checks that FontAssetUtil hangs fallback fonts behind their main font in the order of the map.
 */
using Solvira.Core.Utils;
using Solvira.Testing;

namespace Solvira.Game.Tests.Core;

public sealed class FontAssetTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void Fallbacks_stand_once_and_in_order_behind_their_font()
    {
        // NotoKR-Bold has no font below and is passed over; "Lost" has no main font and gives one
        // error per call.
        Dictionary<string, string[]> map = new() { ["Main"] = ["NotoJP-Bold", "NotoKR-Bold", "NotoSC-Bold"], ["Lost"] = ["NotoJP-Bold"] };
        Dictionary<string, Font> fonts = new[] { "Main", "NotoJP-Bold", "NotoSC-Bold" }.ToDictionary(key => key, key => new Font(key));
        FontAssetUtil.SetFallbacks(map, fonts);
        // The second call must not add the fallbacks again.
        FontAssetUtil.SetFallbacks(map, fonts);
        Assert.Equal(["NotoJP-Bold", "NotoSC-Bold"], fonts["Main"].Fallbacks.Select(font => font.Name));
        Assert.Equal([TextLanguage.SimplifiedChinese], fonts["NotoSC-Bold"].Languages);
        // NotoJP-Bold is listed twice in the map but once here.
        Assert.Equal(["Main", "NotoJP-Bold", "NotoKR-Bold", "NotoSC-Bold", "Lost"], FontAssetUtil.GetAllAddressablesKeys(map));
        _rig.ExpectErrors("Main font asset not found. key: Lost", "Main font asset not found. key: Lost");
    }
}
