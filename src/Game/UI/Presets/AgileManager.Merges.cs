namespace Pebblewick;

partial class AgileManager
{
    /// <summary>Flights that travel on another one, as a shadow or a trail does, and end with it at the latest.</summary>
    partial class Mode1Agile
    {
        readonly List<List<Mode1Agile>> m_mergeItems = [];
        Mode1Agile? m_carriedBy;

        /// <summary>Travels on this one; one that is merged after it travels on the first of the last group.</summary>
        /// <param name="mode1">Its size counts in that of what carries it: 100 is as large.</param>
        public Mode1Agile Merge(Mode1Agile mode1)
        {
            m_mergeItems.Add([mode1]);
            return this;
        }

        public Mode1Agile Merge(string agileName, string spriteName = "", Vector2 size = default) => Merge(Mode1(agileName).Image(spriteName, size));

        /// <summary>Travels beside the last one that was merged.</summary>
        public Mode1Agile MergeBrother(Mode1Agile mode1)
        {
            if (m_mergeItems.Count == 0)
                throw new InvalidOperationException("调用Merge后才能调用MergeBrother");
            m_mergeItems[^1].Add(mode1);
            return this;
        }

        public Mode1Agile MergeBrother(string agileName, string spriteName = "", Vector2 size = default) => MergeBrother(Mode1(agileName).Image(spriteName, size));

        void TravelOn(SceneObject carrier)
        {
            Transform here = m_carrier!.Transform;
            here.SetParent(carrier.Transform, keepWorld: false);
            (here.LocalPosition, here.LocalAngles, here.LocalScale) = (default, default, new(m_size / SpriteRenderer.PixelsPerUnit, 1));
        }

        void PlayMerges()
        {
            Mode1Agile carriedBy = this;
            foreach (List<Mode1Agile> group in m_mergeItems)
            {
                foreach (Mode1Agile flight in group)
                {
                    flight.m_carriedBy = carriedBy;
                    flight.PlayNow();
                }
                carriedBy = group[0];
            }
        }

        void EndMerges()
        {
            foreach (Mode1Agile flight in m_mergeItems.SelectMany(static group => group))
            {
                if (flight.m_carrier.Alive())
                    flight.m_carrier.Get<UIAgileObject>()?.Stop();
            }
            m_mergeItems.Clear();
        }
    }
}
