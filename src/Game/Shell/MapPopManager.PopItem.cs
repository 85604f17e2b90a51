namespace Pebblewick;

partial class MapPopManager
{
    /// <summary>One such window. The setters chain.</summary>
    public sealed class PopItem(string name)
    {
        Func<bool>? m_condition;
        Action? m_pop;
        PopPlace m_place;
        int m_timeUp;
        string m_adsPoint = "", m_window = "";

        public string Name => name;
        public PopPriority Priority { get; private set; }
        public int Order { get; private set; }

        public PopItem SetPriority(PopPriority priority)
        {
            Priority = priority;
            return this;
        }

        /// <summary>Larger ones come first.</summary>
        public PopItem SetOrder(int order)
        {
            Order = order;
            return this;
        }

        public PopItem SetPlace(PopPlace place)
        {
            m_place = place;
            return this;
        }

        public PopItem SetCondition(Func<bool> condition)
        {
            m_condition = condition;
            return this;
        }

        /// <summary>Not before the game has run so many minutes; for developers each is three seconds.</summary>
        public PopItem SetTimeUp(int minutes)
        {
            m_timeUp = minutes;
            return this;
        }

        /// <summary>Lets the window open only while an ad can be shown at this place.</summary>
        public PopItem SetAdsPoint(string adsPoint)
        {
            m_adsPoint = adsPoint;
            return this;
        }

        public PopItem SetPop(Action pop)
        {
            m_pop = pop;
            return this;
        }

        /// <summary>Opens a window, not before the bundle has come that holds it.</summary>
        public PopItem SetPop<T>(Action<T>? prepare = null) where T : UIWindowManager.UIWindow, new()
        {
            m_window = UIWindowManager.GetWindowName<T>();
            return SetPop(() => Windows.Pop(prepare));
        }

        internal bool Condition()
        {
            if (m_condition != null)
            {
                return IsPlace() && Neighbours.Ask(name, m_condition, otherwise: false) && Time.Real >= m_timeUp * (GameApp.DevelopMode ? 3 : 60)
                    && (m_adsPoint == "" || GameApp.Ads?.IsActive(m_adsPoint) == true)
                    && (m_window == "" || GameBundleManager.GetResBundle(m_window) != null);   // the last, since it takes memory in each frame
            }
            GameDebug.LogError(nameof(MapPopManager), $"{name}:弹出项没有设置弹出条件，调用SetCondition设置弹出条件");
            return false;
        }

        internal void Pop()
        {
            if (m_pop == null)
                GameDebug.LogError(nameof(MapPopManager), $"{name}:弹出项没有具体的弹出逻辑，调用SetPop设置具体的弹出逻辑");
            else
                m_pop();
        }

        bool IsPlace() => m_place switch
        {
            PopPlace.OnlyMerge => GameScreens.Current == GameScreen.Board,
            PopPlace.OnlyMap => GameScreens.Current == GameScreen.Map && HudManager.Instance is { IsActive: true },
            _ => true,
        };
    }
}
