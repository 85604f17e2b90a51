namespace Pebblewick;

partial class HotAirBalloonManager
{
    /// <summary>
    /// What is seen of the balloon. The lower bar moves it. It goes with the map, and the next balloon makes a new one. Each of the three
    /// small balloons that carry it can be burst, which slows it; without the last one it comes down.
    /// </summary>
    sealed class BalloonObject
    {
        const int BalloonCount = 3;

        SceneObject? m_obj;
        List<int> m_items = [];
        int m_balloonCount = BalloonCount;
        bool m_playing;

        public bool Playing => m_playing && m_obj.Alive();

        /// <summary>Whether there is something that it could cross.</summary>
        public static bool HasSky => Bar != null;

        static UIMergeBottom? Bar => UIMergeBottom.Current;

        public void Start(List<int> items)
        {
            if (!m_obj.Alive())
                Create();
            m_obj?.SetActive(false);   // until it flies: the last one may have been left on its way
            (m_items, m_balloonCount, m_playing) = (items, BalloonCount, true);
            Child("Ani")?.SetActive(true);   // the last one may have left while it was hidden
            for (int i = 1; i <= BalloonCount; i++)
                ShowBalloon(i, true);
            ShowItem("BalloonItem", items.Count == 1 ? items[0] : null);
            for (int i = 0; i < MostItems; i++)
                ShowItem($"BalloonItems_{i + 1}", items.Count > 1 ? items[i] : null);
            Bar?.StartDownBalloon();
            UIMergeTop.Current?.TrySortItem();
        }

        public void Vanish()
        {
            m_playing = false;
            if (m_obj.Alive())
                m_obj.SetActive(false);
            UIMergeTop.Current?.TrySortItem();
        }

        public void OnClick() => UIHotAirBalloon.Open(m_items);

        public void Hide()
        {
            if (!m_obj.Alive())
                return;
            Bar?.PauseBalloon();
            Child("Ani")?.SetActive(false);
        }

        public void Show()
        {
            if (!m_obj.Alive())
                return;
            Bar?.ContinueBalloon();
            Child("Ani")?.SetActive(true);
        }

        public void SetPos(Vector3 position)
        {
            if (!m_playing || !m_obj.Alive())
                return;
            m_obj.SetActive(true);
            m_obj.Transform.Position = position;
        }

        public Vector3 GetPos() => m_obj.Alive() ? m_obj.Transform.Position : Vector3.Zero;

        void Create()
        {
            m_obj = SceneObjectPool.Current.CreateTemplate("BalloonTemplate", Bar?.transform, SceneObjectPool.CacheLevel.NoRelease, logError: true);
            if (Child("a_balloon_7")?.Get<Button>() is { } body)
                body.Clicked += OnClick;
            if (Child("Button")?.Get<Button>() is { } balloons)
                balloons.Clicked += Burst;
        }

        void Burst()
        {
            if (m_balloonCount == 0)
                return;
            int burst = BalloonCount - m_balloonCount + 1;
            bool isLast = --m_balloonCount == 0;
            ShowBalloon(burst, false);
            EffectBase effect = EffectManager.Instance!.CreateEffect<ParticleEffect>($"Effect_BalloonExplode{burst}").SetAudio("sound_ballonbreak");
            if (Child($"Target{burst}") is { } place)
            {
                // What comes down would take the last burst along.
                effect.SetTarget(isLast ? m_obj!.Transform.Parent ?? place.Transform : place.Transform, asChild: true).SetPosition(place.Transform.Position);
            }
            effect.SetScale(new(100, 100, 1)).OnComplete(() =>
            {
                if (isLast)
                    Bar?.CrashBalloon();
                else
                    Bar?.SlowDownBalloon();
            }).Play();
        }

        SceneObject? Child(string name) => m_obj.Alive() ? m_obj.Find(name) : null;

        void ShowBalloon(int number, bool on)
        {
            if (Child($"Balloon{number}")?.Get<Image>() is { } image)
                image.Enabled = on;
        }

        /// <summary>Null hides the place.</summary>
        void ShowItem(string place, int? mergeId)
        {
            if (Child(place) is not { } item)
                return;
            item.SetActive(mergeId != null);
            if (mergeId is { } shown)
                item.Get<Image>()?.SetSprite(Catalogue.GetItemIcon(shown));
        }
    }
}
