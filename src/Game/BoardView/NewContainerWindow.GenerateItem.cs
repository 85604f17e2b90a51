namespace Pebblewick;

partial class NewContainerWindow
{
    /// <summary>Something that comes out of the producer.</summary>
    protected sealed class GenerateItem : UIPart
    {
        const float RollSeconds = .5f;

        /// <summary>How its chance has changed. Each has a part of its own below the picture.</summary>
        enum Type { Up, Normal, Down }

        [Child(".")] Image bg = null!;
        [Child("Icon")] Image icon = null!;
        [Child("New")] SceneObject newTrans = null!;
        [Child("UIEffect_new_idle")] SceneObject effect = null!;
        [Child("UpPart")] SceneObject m_up = null!;
        [Child("NormalPart")] SceneObject m_normal = null!;
        [Child("DownPart")] SceneObject m_down = null!;
        [Child("UpPart/Percent")] Label m_upPercent = null!;
        [Child("NormalPart/Percent")] Label m_normalPercent = null!;
        [Child("DownPart/Percent")] Label m_downPercent = null!;

        /// <summary>The arrows that say which way it went. Before it goes, they would say it of the old chance.</summary>
        [Child("UpPart/Sign")] SceneObject m_upSign = null!;

        [Child("DownPart/Sign")] SceneObject m_downSign = null!;
        Type type = Type.Normal;
        int end;

        public void Show(int mergeId, bool isNew)
        {
            icon.SetSprite(MergeDataManager.Instance!.GetItemIcon(mergeId));
            bg.SetSprite(isNew ? "c_newcontainer_inside" : "c_newcontainer_inside_0");
            newTrans.SetActive(isNew);
        }

        public void HideEffect() => effect.SetActive(false);

        /// <param name="start">Its chance on the level below, in percent; that is what is seen at first.</param>
        public void ShowChance(int start, int end)
        {
            this.end = end;
            type = start < end ? Type.Up : start > end ? Type.Down : Type.Normal;
            m_up.SetActive(type == Type.Up);
            m_normal.SetActive(type == Type.Normal);
            m_down.SetActive(type == Type.Down);
            m_upSign.SetActive(false);
            m_downSign.SetActive(false);
            Percent.Text = $"{start}";
        }

        Label Percent => type == Type.Up ? m_upPercent : type == Type.Down ? m_downPercent : m_normalPercent;

        /// <summary>Lets its chance become the new one. What is new, and has no other chance, lights up.</summary>
        /// <returns>Whether it is another one.</returns>
        public bool Roll(Action onOver)
        {
            m_upSign.SetActive(true);
            m_downSign.SetActive(true);
            if (type != Type.Normal)
                Percent.DONumber(end, RollSeconds, onOver);
            else if (newTrans.ActiveSelf)
                effect.SetActive(true);
            return type != Type.Normal;
        }
    }
}
