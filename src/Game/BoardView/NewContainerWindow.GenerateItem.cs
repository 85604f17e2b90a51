namespace Pebblewick;

partial class NewContainerWindow
{
    /// <summary>Something that comes out of the producer.</summary>
    protected sealed class GenerateItem(SceneObject item)
    {
        const float RollSeconds = .5f;

        /// <summary>How its chance has changed. Each has a part of its own below the picture.</summary>
        enum Type { Up, Normal, Down }

        static readonly string[] s_parts = ["UpPart", "NormalPart", "DownPart"];

        readonly Image bg = item.Get<Image>()!, icon = item.Find("Icon")!.Get<Image>()!;
        readonly SceneObject newTrans = item.Find("New")!;
        Type type = Type.Normal;
        int end;

        public void SetActive(bool isShown) => item.SetActive(isShown);

        public void Show(int mergeId, bool isNew)
        {
            icon.SetSprite(MergeDataManager.Instance!.GetItemIcon(mergeId));
            bg.SetSprite(isNew ? "c_newcontainer_inside" : "c_newcontainer_inside_0");
            newTrans.SetActive(isNew);
        }

        /// <param name="start">Its chance on the level below, in percent; that is what is seen at first.</param>
        public void ShowChance(int start, int end)
        {
            this.end = end;
            type = start < end ? Type.Up : start > end ? Type.Down : Type.Normal;
            for (int i = 0; i < s_parts.Length; i++)
                item.Find(s_parts[i])!.SetActive(i == (int)type);
            Percent.Text = $"{start}";
        }

        Label Percent => item.Find(s_parts[(int)type])!.Find("Percent")!.Get<Label>()!;

        /// <summary>Lets its chance become the new one.</summary>
        /// <returns>Whether it is another one.</returns>
        public bool Roll(Action onOver)
        {
            if (type != Type.Normal)
                Percent.DONumber(end, RollSeconds, onOver);
            return type != Type.Normal;
        }
    }
}
