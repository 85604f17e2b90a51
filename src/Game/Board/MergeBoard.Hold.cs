namespace Pebblewick;

/// <summary>A held producer goes on producing.</summary>
partial class MergeBoard
{
    enum HoldState { None, Armed, Producing }

    HoldState m_hold;
    Position m_holdPos = Position.UnAvailablePos;

    /// <summary>Seconds since the producer was held, or since its last product.</summary>
    float m_holdSeconds;

    static bool LetsHold => Lesson is null or { TeachesHold: true };

    protected void BeginHold(Position cell)
    {
        if (GetMergeItem(cell) is { IsFree: true } item && Shown(item) is { } producer && Catalogue.GetContainerConfig(producer.groupId, producer.mergeLevel) != null)
            (m_hold, m_holdPos, m_holdSeconds) = (HoldState.Armed, cell, 0);
    }

    /// <summary>The held producer has begun to go on by itself.</summary>
    protected virtual void OnHoldBegin() { }

    protected virtual void OnHoldProduced() { }

    /// <summary>The held producer has stopped, or the finger is gone.</summary>
    static void OnHoldEnd() => Lesson?.OnHeld();

    /// <summary>For every frame. On every board it needs energy in the village.</summary>
    protected void UpdateHold()
    {
        if (m_hold == HoldState.None || LocalUser.Current.MergeLevel < Settings.containerPressLevel || !LetsHold)
            return;
        float pause = m_hold == HoldState.Armed ? Settings.containerPressDuration : Settings.containerInterval;
        if (m_holdSeconds > pause && HeartManager.CanUseHeart(1))
        {
            m_holdSeconds = 0;
            if (m_hold == HoldState.Armed)
            {
                m_hold = HoldState.Producing;
                OnHoldBegin();
            }
            else
                ProduceHeld();
        }
        m_holdSeconds += Time.Delta;
    }

    void ProduceHeld()
    {
        if (!ContainerProduce(m_holdPos))
        {
            m_hold = HoldState.None;
            OnHoldEnd();
            return;
        }
        mergeView.PlayEffect("Effect_PressContainer", m_holdPos, Vector3.One, 0);
        if (GetMergeItem(m_holdPos) != null)
            SetSelectPos(m_holdPos, hideFrame: false);
        OnHoldProduced();
    }
}
