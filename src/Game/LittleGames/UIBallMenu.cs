namespace Pebblewick;

/// <summary>The field with its goal, above the board of a ball game.</summary>
public sealed class UIBallMenu : LittleGameLevelsMenu
{
    const int MostStars = 10;

    static LittleGameCtrl_Ball? Ball => Game as LittleGameCtrl_Ball;

    public sealed class Menu : LittleGameLevelsContent
    {
        /// <summary>Seconds until the ball is in, in the clip and in "sound_goal".</summary>
        const float GoalSeconds = .5f;

        /// <summary>Its first clip is the goal, the others are the ways of the ball before.</summary>
        [Child("PanelTarget")] readonly ClipPlayer m_animation = null!;

        [Child("ball")] readonly SceneObject m_ball = null!;
        [Child] readonly SceneObject m_imageBubble = null!;
        [Child("TextGoals")] readonly Label m_textGoals = null!;

        public override void Refresh(LittleGameCtrl game)
        {
            base.Refresh(game);
            if (Ball is not { } ball)
                return;
            ShowGoals();
            m_imageBubble.SetActive(ball.GoalStep == 0);
            if (ball.GoalStep == 0 && !m_animation.IsPlaying())
                m_ball.SetActive(false);
            else if (ball.GoalStep > 0 && !m_ball.ActiveSelf)
                PlayBall(ball.GoalStep);
        }

        /// <param name="step">0: into the goal.</param>
        public void PlayBall(int step)
        {
            m_animation.Stop();
            m_ball.SetActive(true);
            List<Clip> clips = m_animation.Clips;
            if (step == 0)
            {
                m_animation.Play(clips[0].Name, () => m_ball.SetActive(Ball is { GoalStep: > 0 }));
                Timer.AddDelayFunc(GoalSeconds, ShowGoals);
            }
            else
                m_animation.Play(clips[1 + (step - 1) % (clips.Count - 1)].Name);
        }

        void ShowGoals()
        {
            if (Ball is { } ball && m_textGoals.Alive())
                m_textGoals.Text = $"{ball.GoalTimes}";
        }

        [Click("m_buttonLevel")]
        static void OnClickLevel() => Windows.Pop<UIBallRewardTip>();
    }

    protected override LittleGameMenuContent MakeContent(SceneObject content) => MakePart<Menu>(content);

    /// <summary>The ball has moved on.</summary>
    public void PlayBall()
    {
        if (Ball is { } ball && IsSeen)
            ((Menu)Content!).PlayBall(ball.GoalStep);
    }

    /// <summary>Flies stars from a cell to the bar.</summary>
    /// <returns>Moves the bar when its turn has come, but not before they are there.</returns>
    public Action<Action> PlayAddExp(LittleGameCtrl_Levels.Gain gain, Position cell, int count)
    {
        if (!IsSeen)
            return onComplete => PlayGain(gain, onComplete);
        LittleMergeLogic board = LittleMergeLogic.Instance!;
        Action? unlock = gain.BoxId > 0 ? board.LockTouch() : null;   // a complete level opens a window
        Vector3 from = GlobalVars.cameraGame!.WorldToScreen(board.GetGridPos(cell.x, cell.y));
        bool hasLanded = false;
        Windows.Get<UIResPanel>().PlayCollect("ball_star", new(from.X, from.Y), ((Menu)Content!).Star, Math.Min(count, MostStars), () => hasLanded = true);
        return onComplete => Timer.AddDelayFunc(() => hasLanded, () => PlayGain(gain, () =>
        {
            unlock?.Invoke();
            onComplete();
        }));
    }
}
