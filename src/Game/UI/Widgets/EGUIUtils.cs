namespace Pebblewick;

public static class EGUIUtils
{
    /// <summary>The position, from 0 to 1, at which a view that scrolls along one axis begins with an item of its row or column.</summary>
    /// <param name="inverse">Counts from the end, as views do that scroll upwards.</param>
    /// <param name="offset">Scrolls so much farther.</param>
    public static float GetScrollViewNormalizedPosition(ScrollView view, int index, bool inverse, float offset = 0)
    {
        float start = inverse ? 1 : 0;
        if (view.Horizontal == view.Vertical || view.Content?.Object.Get<LineLayout>() == null || index < 0 || index >= view.Content.Count)
        {
            GameDebug.LogError(nameof(EGUIUtils), $"\"{view.Object.Name}\" has no item {index} in a row or column that it scrolls.");
            return start;
        }
        RectTransform content = view.Content, item = content[index].Object.Rect;
        Host.Current.Layout.Rebuild(content);
        Vector2 first = new(item.LocalPosition.X + item.Rect.Min.X, item.LocalPosition.Y + item.Rect.Max.Y);
        float way = view.Horizontal ? first.X - content.Rect.Min.X : content.Rect.Max.Y - first.Y;
        int axis = view.Horizontal ? 0 : 1;
        float hidden = content.Size[axis] - view.Object.Rect.Size[axis];
        return hidden <= 0 ? start : Math.Abs(start - Math.Clamp((way + offset) / hidden, 0, 1));
    }
}
