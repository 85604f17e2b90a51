namespace Pebblewick;

/// <summary>When a part of the story begins, for an object of a template that stands for it.</summary>
public sealed class StoryCondition : Component
{
    public enum Trigger { None, FirstPlay, FinishStage, UnlockPoint, UnlockPointCount, UnlockItem, EnterRoom, FinishRoom, ClickEvent }

    public Trigger trigger;
    public int chapterId, roomId, stage, furnitureId, furnitureCount;
}
