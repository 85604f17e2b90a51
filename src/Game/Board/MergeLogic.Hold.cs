namespace Pebblewick;

/// <summary>A held producer goes on producing.</summary>
partial class MergeLogic
{
    enum HoldState { None, Armed, Producing }

    HoldState m_hold;
    Position m_holdPos = Position.UnAvailablePos;

    /// <summary>Since it was held, or since its last product.</summary>
    float m_holdSeconds;

    bool m_isHoldReported;

    void BeginHold(Position cell) => (m_hold, m_holdPos, m_holdSeconds) = (HoldState.Armed, cell, 0);

    void UpdateAutoProduce()
    {
        var tutorial = FtueManager.GetCurrentBehaviour() as WaitingPressContainer;
        if (m_hold == HoldState.None || Player.MergeLevel < Settings.containerPressLevel || InTutorial && tutorial == null)
            return;
        float pause = m_hold == HoldState.Armed ? Settings.containerPressDuration : Settings.containerInterval;
        if (m_holdSeconds > pause && HeartManager.CanUseHeart(1))
        {
            m_holdSeconds = 0;
            if (m_hold == HoldState.Armed)
                (m_hold, m_isHoldReported) = (HoldState.Producing, false);
            else
                ProduceHeld(tutorial);
        }
        m_holdSeconds += Time.Delta;
    }

    void ProduceHeld(WaitingPressContainer? tutorial)
    {
        if (!ContainerProduce(m_holdPos))
        {
            m_hold = HoldState.None;
            tutorial?.GoOn();
            return;
        }
        mergeView.PlayEffect("Effect_PressContainer", m_holdPos, Vector3.One, 0);
        ShowSelectFrame(m_holdPos);
        mergeView.ResetHelpPos();
        if (m_isHoldReported)
            return;
        m_isHoldReported = true;
        ShuShuSDK.TrackPressContainer(tutorial != null);
    }
}
