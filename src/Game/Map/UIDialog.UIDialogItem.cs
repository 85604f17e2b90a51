/*
 * Shows one line of a talk: head, name and background on the speaker's side, then the words, typed
 * out after a short pause. UIDialog calls Show for each line, and on a tap asks IsTyping whether
 * to complete the words with ShowAll or to go on. Reset empties and hides the item between talks.
 */
using static Pebblewick.DialogConfigData;

namespace Pebblewick;

partial class UIDialog
{
    /// <summary>Who talks, and what he says.</summary>
    public sealed class UIDialogItem : UIPart
    {
        const float TypeDelay = .1f;

        [Child] readonly Image m_imageHeadLeft = null!, m_imageHeadRight = null!;
        [Child] readonly SceneObject m_imageBgLeft = null!, m_imageBgRight = null!;
        [Child] readonly Label m_textNameLeft = null!, m_textNameRight = null!, m_textContent = null!;
        [Child("m_content")] readonly AdaptationWide m_place = null!;
        [Child("m_textContent")] readonly Typewriter m_typewriter = null!;

        public bool IsTyping => m_typewriter.State == TypewriterState.Outputting;

        public static Sprite Picture(string role) => Sprite.Named("dialog_" + role);

        public void ShowAll() => m_typewriter.CompleteOutput();

        public void Show(DialogItem line)
        {
            SetActive(true);
            bool isRight = line.anchor == HeadAnchor.Right;
            m_imageBgRight.SetActive(isRight);
            m_imageHeadRight.SetActive(isRight);
            m_imageBgLeft.SetActive(!isRight);
            m_imageHeadLeft.SetActive(!isRight);
            (isRight ? m_imageHeadRight : m_imageHeadLeft).Sprite = Picture(line.role);
            (isRight ? m_textNameRight : m_textNameLeft).Text = LocalizationManager.GetLocalizationStr(line.role + "_name");
            // In a wide window the words stand beside who speaks.
            m_place.offset.X = MathF.CopySign(m_place.offset.X, isRight ? -1 : 1);
            // Only the sign of the offset has followed the side, not its size: 40 becomes -40 for
            // a speaker on the right, and stays -40 if the next one is there too.
            m_place.OnScreenChange();
            m_textContent.Text = LocalizationManager.GetLocalizationStr(line.content);
            // Transparent until typing starts, or the whole line would be seen during the pause.
            m_textContent.SetAlpha(0);
            Timer.AddDelayFunc(TypeDelay, () =>
            {
                // The label may be destroyed before the pause is over.
                if (!m_textContent.Alive())
                    return;
                m_textContent.SetAlpha(1);
                m_typewriter.OutputText();
            });
        }

        public void Reset()
        {
            m_textContent.Text = "";
            SetActive(false);
        }
    }
}
