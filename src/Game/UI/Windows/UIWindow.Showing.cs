namespace Pebblewick;

partial class UIWindowManager
{
    /// <summary>
    /// How a window comes and goes. A step that fails is logged, and the next ones run all the same: a window that stayed half open
    /// would lock the game.
    /// </summary>
    partial class UIWindow
    {
        public void Show() => Show(withAnim: true);
        public void Show(bool withAnim) => ShowAsync(null, withAnim).Forget(nameof(UIWindowManager));
        public void Hide() => Hide(withAnim: true);

        internal void Show(WindowMode mode, bool withAnim = true) => ShowAsync(mode, withAnim).Forget(nameof(UIWindowManager));

        /// <summary>The manager calls <see cref="TellGone"/> when the next window is there.</summary>
        internal void Hide(WindowMode mode, bool withAnim = true)
        {
            HideMode = mode;
            Leave(withAnim);
        }

        /// <param name="mode">Null: it stays what it is, and is none after a hide.</param>
        async Task ShowAsync(WindowMode? mode, bool withAnim)
        {
            if (!CanShow)
                return;
            int number = ++m_showNumber;
            transform.SetAsLast();
            if (State == UIWindowState.Hiding)
            {
                ShowMode = WindowMode.None;
                Run(OnHideOver);
                CallBack(UIWindowState.Hide);
                if (number != m_showNumber)
                    return;
            }
            ShowMode = mode ?? ShowMode;
            m_isAwaited = true;
            State = UIWindowState.Showing;
            CallBack(UIWindowState.Showing);
            Run(OnPreShow);
            if (IsOvertaken(number))
                return;
            TellChange();
            LockEvent();
            transform.Object.SetActive(true);
            StartParticles();
            try
            {
                await OnPreShowAsync();
            }
            catch (Exception error)
            {
                LogFailure(error);
            }
            if (IsOvertaken(number))
                return;
            if (withAnim)
            {
                m_windowAnimation.Play(UIWindowAnimationType.Show);
                return;
            }
            m_windowAnimation.Stand();
            State = UIWindowState.Show;
            UnLockEvent();
            Run(OnShowOver);
            TellChange();
        }

        /// <summary>Whether the window was hidden or destroyed while a show was waiting, and perhaps shown again.</summary>
        bool IsOvertaken(int show) => State != UIWindowState.Showing || show != m_showNumber;

        /// <exception cref="InvalidOperationException">It was shown in another way than it is hidden.</exception>
        public void Hide(bool withAnim)
        {
            Leave(withAnim);
            TellGone();
        }

        void Leave(bool withAnim)
        {
            CheckMode();
            if (State is UIWindowState.Hide or UIWindowState.Hiding or UIWindowState.Destory)
                return;
            if (State == UIWindowState.Showing)
                Run(OnShowOver);
            State = UIWindowState.Hiding;
            ComesBack = false;
            m_startHidingTime = Time.Now;
            CallBack(UIWindowState.Hiding);
            ClearParticles();
            Run(OnLeave);
            Run(OnPreHide);
            TellChange();
            if (State != UIWindowState.Hiding)
                return;   // somebody wants it to stay
            LockEvent();
            if (withAnim)
            {
                m_windowAnimation.Play(UIWindowAnimationType.Hide);
                return;
            }
            EndHide();
        }

        void EndHide()
        {
            State = UIWindowState.Hide;
            ShowMode = WindowMode.None;
            Run(OnHideOver);
            TellChange();
        }

        /// <summary>It has left, unless it has stayed or will come back from below other pops.</summary>
        internal void TellGone()
        {
            if (!Activite && !Instance!.IsWaiting(this))
                Release();
        }

        /// <summary>Lets those go on who wait for its end, once for each time that it was opened.</summary>
        internal void Release()
        {
            if (!m_isAwaited)
                return;
            m_isAwaited = false;
            Run(OnGone);
        }

        void CheckMode()
        {
            if (ShowMode == WindowMode.None || ShowMode == WindowMode.Normal == (HideMode == WindowMode.Normal))
                return;
            string right = ShowMode == WindowMode.Normal ? "Hide" : "ClosePop";
            throw new InvalidOperationException(
                $"{Name} 的显示和隐藏不匹配 ShowMode:{ShowMode} HideMode:{HideMode} 应调用GameApp.Instance.CurentState.UI.{right}");
        }

        /// <summary>All motion that the window began has ended.</summary>
        void OnPlayOver()
        {
            switch (State)
            {
                case UIWindowState.Showing:
                    ShowCount++;
                    m_startActiveTime = Time.Now;
                    State = UIWindowState.Show;
                    UnLockEvent();
                    m_windowAnimation.Play(UIWindowAnimationType.Idle);
                    CallBack(UIWindowState.Show);
                    Run(OnShowOver);
                    TellChange();
                    break;
                case UIWindowState.Hiding:
                    m_endActiveTime = Time.Now;
                    PopFrom = null;
                    EndHide();
                    CallBack(UIWindowState.Hide);   // the last, since it may well show the window again
                    break;
                case UIWindowState.Show:
                    Run(OnIdleOver);
                    break;
            }
        }

        void OnWindowAnimationOver()
        {
            if (State == UIWindowState.Hiding)
                Run(OnWindowHideOver);
            else if (State == UIWindowState.Showing)
                Run(OnWindowShowOver);
        }

        void CallBack(UIWindowState state)
        {
            if (m_customerCallBacks.Remove(state, out Action? callback))
                Run(callback);
        }

        void TellChange() => Run(() => Instance!.WindowStateChange(this));

        void Run(Action step)
        {
            try
            {
                step();
            }
            catch (Exception error)
            {
                LogFailure(error);
            }
        }

        void ClearParticles()
        {
            foreach (ParticleSystem particles in Particles())
                particles.Stop(clear: true);
        }

        /// <summary>Particles that begin by themselves do so again when the window comes back before it was gone.</summary>
        void StartParticles()
        {
            foreach (ParticleSystem particles in Particles())
            {
                if (particles is { AutoPlay: true, IsPlaying: false })
                    particles.Play();
            }
        }

        List<ParticleSystem> Particles()
        {
            List<ParticleSystem> particles = [];
            transform.Object.All(particles, inactive: false);
            return particles;
        }
    }
}
