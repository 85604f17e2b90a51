namespace Pebblewick;

/// <summary>What tutorials and reports have to do with a held producer.</summary>
partial class MergeLogic
{
    bool m_isHoldReported;

    protected override void OnHoldBegin() => m_isHoldReported = false;

    protected override void OnHoldProduced()
    {
        mergeView.ResetHelpPos();
        if (m_isHoldReported)
            return;
        m_isHoldReported = true;
        ShuShuSDK.TrackPressContainer(Lesson is { TeachesHold: true });
    }
}
