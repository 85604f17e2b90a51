/*
 * Picks its title by whether the player's coins cover clickCost; its buttons only close it.
 */
namespace Pebblewick;

/// <summary>Tells where coins for tiles come from: the orders.</summary>
public sealed class UINoTileCoin : UIWindow
{
    [Child("TextTitle")] Label m_title = null!;

    /// <summary>
    /// Strictly less: exactly clickCost coins already give the TitleSome text.
    /// </summary>
    protected override void OnPreShow() =>
        m_title.Text = LocalizationManager.GetLocalizationStr(LocalUser.Current.TileCoin < TileMatchConfig.Instance.clickCost ? "UINoTileCoin_Title" : "UINoTileCoin_TitleSome");

    [Click("m_buttonMask")]
    [Click("m_buttonPlay")]
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
