namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>A card of a feature beside the orders. It is quiet until something can be taken there.</summary>
    public abstract class UIEntryCard : UIPart<UIMergeTop>
    {
        /// <summary>Over a button the picture is smaller, and the bar higher, so that nothing lies on anything else.</summary>
        const float SmallIcon = .84f, BarRise = 22;

        [Child(".")] readonly Image m_card = null!;
        [Child("Shine")] readonly SceneObject m_shine = null!;
        [Child("Icon")] readonly Image m_icon = null!;
        [Child("CollectBtn")] readonly SceneObject m_collectBtn = null!;
        [Child("Progress")] protected readonly Slider m_progress = null!;
        [Child("Mark")] protected readonly Label m_progressText = null!;

        Vector2 m_iconPlace, m_iconSize, m_barPlace;

        protected override void OnCreate() => (m_iconPlace, m_iconSize, m_barPlace) = (m_icon.Rect.AnchoredPosition, m_icon.Rect.Size, m_progress.Object.Rect.AnchoredPosition);

        /// <summary>Shows what the feature is like now; once a second, and when something has changed.</summary>
        public abstract void Refresh();

        /// <summary>Turns golden with a button over the time, or quiet again.</summary>
        protected void ShowCollect(bool canCollect)
        {
            m_card.SetSprite(canCollect ? "entry-card-today" : "entry-card");
            m_shine.SetActive(canCollect);
            m_collectBtn.SetActive(canCollect);
            float size = canCollect ? SmallIcon : 1;
            m_icon.Rect.Size = m_iconSize * size;
            m_icon.Rect.AnchoredPosition = m_iconPlace + new Vector2(0, m_iconSize.Y * (1 - size) / 2);   // its upper edge stays
            m_progress.Object.Rect.AnchoredPosition = m_barPlace + new Vector2(0, canCollect ? BarRise : 0);
        }

        /// <param name="icon">Null for a card that shows something else.</param>
        protected void ShowIcon(string? icon)
        {
            m_icon.SetActive(icon != null);
            if (icon != null)
                m_icon.SetSprite(icon);
        }
    }
}
