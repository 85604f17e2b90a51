namespace Pebblewick;

/// <summary>The bar below the board: the selected item with what can be done with it, the way to the village, and the bag.</summary>
public partial class UIMergeBottom : UIWindow
{
    /// <summary>The frame of the last update, since windows tick twice in most frames.</summary>
    int m_updatedFrame;

    /// <summary>The bar below the board; null when there is none, as on the way to a map.</summary>
    public static UIMergeBottom? Current { get; set; }

    public override bool IsHud => true;
    public override BackKeyTurn BackKey => BackKeyTurn.BelowPops;
    public override string GetTemplateRenderNodePath() => "UI/Normal";

    protected override void OnCreate()
    {
        m_tip = new(m_bagTip, m_bagTipImg, static () => m_showTipInterval, FindPairInBag);
        m_panelTranslatorTip.SetActive(false);
        Current = this;
    }

    protected override void OnPreShow()
    {
        SetSelectPos(MergeLogic.Instance?.SelectPos ?? Position.UnAvailablePos, hideFrame: true);
        m_tip.Hide(withAnim: false);
        ShowTranslatorTip(null, -1);
    }

    protected override void OnBackKey() => OnClickBack();

    protected override void OnUpdate()
    {
        if (m_updatedFrame == Time.Frame)
            return;
        m_updatedFrame = Time.Frame;
        if (m_item != null && MergeLogic.Instance?.GetMergeItem(m_selectPos) != m_item)
            Redraw();   // it was used up, or has become something else
        if (Time.Real >= m_nextRefresh)
        {
            m_nextRefresh = Time.Real + RefreshSeconds;
            if (m_timeShow)
                RefreshTime();
            else if (m_item is { } item && MergeLogic.Instance!.CanRemove(item) != m_canSell)
                Redraw();   // with a level, or since it is full again
        }
        ProcessTranslatorTip();
        if (Windows.CurrentPop != null)
            return;
        m_tip.Update();
        UpdateBalloon();
    }

    protected override void OnDestroy()
    {
        if (Current == this)
            Current = null;
    }
}
