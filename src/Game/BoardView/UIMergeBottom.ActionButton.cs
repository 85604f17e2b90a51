namespace Pebblewick;

partial class UIMergeBottom
{
    /// <summary>Something that can be done with the selected item.</summary>
    sealed class ActionButton : UIPart
    {
        /// <summary>What it costs or brings.</summary>
        [Child("Text")] Label? m_text = null;

        public void Show(bool isSeen, string text = "")
        {
            SetActive(isSeen);
            if (isSeen && text.Length > 0)
                m_text!.Text = text;
        }
    }
}
