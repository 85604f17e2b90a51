namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>A card of a feature beside the orders. It is quiet until something can be taken there.</summary>
    public abstract class UIEntryCard : UIPart<UIMergeTop>
    {
        [Child(".")] readonly Image m_card = null!;
        [Child("Shine")] readonly SceneObject m_shine = null!;
        [Child("Icon")] readonly Image m_icon = null!;
        [Child("CollectBtn")] readonly SceneObject m_collectBtn = null!;
        [Child("Progress")] protected readonly Slider m_progress = null!;
        [Child("Mark")] protected readonly Label m_progressText = null!;

        /// <summary>Shows what the feature is like now; once a second, and when something has changed.</summary>
        public abstract void Refresh();

        /// <summary>Turns golden with a button over the time, or quiet again.</summary>
        protected void ShowCollect(bool canCollect)
        {
            m_card.SetSprite(canCollect ? "entry-card-today" : "entry-card");
            m_shine.SetActive(canCollect);
            m_collectBtn.SetActive(canCollect);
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
