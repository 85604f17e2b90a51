namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The sign of a feature on an order that it singles out.</summary>
    sealed class OrderSign : UIPart<UIMergeTop>
    {
        [Child(".")] readonly Image m_image = null!;
        [Child("SignText")] readonly Label m_text = null!;

        /// <param name="mark">Null takes the sign away.</param>
        public void Show(OrderMark? mark)
        {
            SetActive(mark != null);
            if (mark == null)
                return;
            m_image.SetSprite(mark.Sign!);
            m_text.Text = mark.Text;
        }

        /// <summary>The order was served, and the buttons tell what its feature has of it.</summary>
        /// <returns>False when there is no sign.</returns>
        public bool Rise()
        {
            if (!Object.ActiveSelf)
                return false;
            AgileManager.Mode1("UI_RewardFly").SetStartPos(Object.Transform.Position).Object(Object.Copy()).OnAllComplete(Window.m_entries.Refresh).Play();
            SetActive(false);
            return true;
        }
    }
}
