namespace Pebblewick;

/// <summary>What a tutorial lets fingers do on the board.</summary>
partial class MergeBoard
{
    /// <summary>Seconds in which a second tap doesn't count, so that nobody taps past a step by mistake.</summary>
    const float TutorialPause = .2f;

    float m_lastTouchTime = -1;

    /// <summary>Finds the lesson that runs. A game without a tutorial has none.</summary>
    public static Func<IBoardLesson?> FindLesson { get; set; } = static () => null;

    public static bool InTutorial => Lesson != null;

    /// <summary>Null while no lesson runs.</summary>
    protected static IBoardLesson? Lesson => FindLesson();

    protected bool TutorialLetsBegin(Position cell)
    {
        if (Lesson is not { } lesson)
            return true;
        if (!lesson.LetsTouch(cell, GetMergeItem(cell)))
            return false;
        lesson.OnTouched();
        return true;
    }

    protected static bool TutorialLetsDrag(Position cell) => Lesson?.LetsDrag(cell) != false;

    /// <summary>Puts a dragged item back when it may not be dropped there.</summary>
    protected bool TutorialLetsEnd(Finger finger, Position begin, Position target)
    {
        if (Lesson is not { } lesson)
            return true;
        if (m_lastTouchTime >= 0 && Time.Now - m_lastTouchTime < TutorialPause)
        {
            if (Draged)
                mergeView.ResetSelectBlock(begin, refresh: true);
            return false;
        }
        m_lastTouchTime = Time.Now;
        if (lesson.LetsDrop(begin, target, mergeView.IsInBagBtnArea(finger.ScreenPosition)))
            return lesson.LetsUse(target);
        PutBack(begin);
        return false;
    }
}
