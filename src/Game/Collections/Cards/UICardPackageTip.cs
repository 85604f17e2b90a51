/*
 * Shows a short explanation at a reward cell: the number of cards for a package, a text for other
 * rewards. ShowTip opens the window and lets Set fill and place it; OnPreShow starts the clock and
 * listens for touches. A touch, the end of the time or a cell that is no longer visible all lead
 * to HideTip.
 */
using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>Explains a reward above its cell, for some seconds, until the next touch or until the cell has gone.</summary>
public sealed class UICardPackageTip : UIWindow
{
    const float Seconds = 3;

    [Child("m_panelTip")] RectTransform m_panelTip = null!;
    [Child("m_textTip")] Label m_textTip = null!;
    [Child("Cards")] SceneObject m_cards = null!;
    [Child("Cards/Icon")] Image m_icon = null!;
    [Child("m_textCount")] Label m_textCount = null!;
    UIRewardItemModule? m_cell;
    float m_end;

    public override bool IsHud => true;

    public static void ShowTip(UIRewardItemModule cell)
    {
        if (Windows.CanOpen && cell.GetReward() is { } reward)
            Windows.Show<UICardPackageTip>(tip => tip.Set(cell, reward));
    }

    void Set(UIRewardItemModule cell, MergeReward reward)
    {
        m_cell = cell;
        // Without a manager, or with a package it doesn't know, the number is 0, and the text is
        // shown in place of the cards.
        int cards = reward.type == RewardType.CardPackage ? CardSeasonManager.Instance?.GetCardPackage(reward.cardPackageId)?.cardCount ?? 0 : 0;
        m_cards.SetActive(cards > 0);
        m_textTip.SetActive(cards == 0);
        m_textCount.Text = $"x{cards}";
        if (cards > 0)
            m_icon.SetSprite("c_cards");   // skins are explained before there are cards
        m_textTip.Text = LocalizationManager.GetLocalizationStr(reward.type switch
        {
            RewardType.PetPuzzle => "UI_PetPuzzleReward_Tip",
            RewardType.Skin => "UI_SkinReward_Tip",
            _ => "UI_CardReward_Tip",
        });
        m_panelTip.Position = cell.Transform.ToWorld(new(cell.offset, 0));
        Vector2 place = m_panelTip.AnchoredPosition;
        // Half of the free width is how far the tip may move from the middle: 1000 wide with a tip
        // of 400 leaves 300, so a place at 450 becomes 300. A tip wider than the window gives 0,
        // since Clamp throws when its lower bound is above the upper one.
        float room = Math.Max(0, (((RectTransform)transform).Width - m_panelTip.Width) / 2);
        m_panelTip.AnchoredPosition = place with { X = Math.Clamp(place.X, -room, room) };
    }

    protected override void OnPreShow()
    {
        m_end = Time.Now + Seconds;
        TouchEventManager.OnTouchBegin += HideTip;
    }

    /// <summary>
    /// Undoes the subscription of OnPreShow. Left in place, handlers would add up with each
    /// showing.
    /// </summary>
    protected override void OnLeave() => TouchEventManager.OnTouchBegin -= HideTip;

    protected override void OnUpdate()
    {
        // Comparing with false lets a missing cell count as still there, since null isn't false;
        // then only the time ends the tip.
        if (Time.Now >= m_end || m_cell?.Object.ActiveInHierarchy == false)
            HideTip(null);
    }

    static void HideTip(Finger? finger) => Windows.Hide<UICardPackageTip>();
}
