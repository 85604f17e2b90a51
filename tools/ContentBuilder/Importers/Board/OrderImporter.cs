/*
 * Makes one MergeTask of all chapters and writes it as "mergetask.json". Import walks through the
 * recipes and lines in their order, and Order reads a single line, with the catalogue to find its
 * items. The orders themselves lie in one list for all chapters, while the groups of a chapter
 * hold only their ids. Each group but the first waits for the one before it, so a chapter is a
 * chain.
 */
using System.Text;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Board;

/// <summary>
/// The orders of the main story. A recipe is a chapter and a line an order: its id, what it needs, its stars and experience. Those up to a line
/// "then" stand together; the next ones come when all of them are served.
/// </summary>
sealed class OrderImporter : Importer
{
    public override string Ending => ".orders";
    public override bool UsesGame => true;

    public override void Import(Import import)
    {
        Catalogue catalogue = Catalogue.ReadFor(import);
        var table = new MergeTask();
        foreach (Recipe recipe in RecipeReader.Read(import.File, import.Text))
        {
            recipe.Head.End();
            // Chapters are numbered from 1 by their place, so moving a recipe changes the ids. The
            // first group is there from the start and waits for none.
            var chapter = new MergeTask.TaskChapter { chapterId = table.taskChapters.Count + 1, groups = [new() { groupId = 1 }] };
            table.taskChapters.Add(chapter);
            foreach (Words line in recipe.Lines)
            {
                if (line.Take("then"))
                {
                    // Groups count from 1, so their count is also the id of the last one. The
                    // first "then" makes group 2, which waits for group 1.
                    int last = chapter.groups.Count;
                    chapter.groups.Add(new() { groupId = last + 1, preGroups = [last] });
                }
                else
                {
                    MergeTask.TaskItem order = Order(line, catalogue);
                    // An id has to be unique among all chapters, not only in its own.
                    if (table.taskItems.Exists(other => other.id == order.id))
                        throw line.Error($"There is another order {order.id}.");
                    table.taskItems.Add(order);
                    chapter.groups[^1].tasks.Add(order.id);
                }
                line.End();
            }
            // Checked once the lines are through, since a group is empty when it is made. It also
            // finds a "then" at the beginning or the end, and a chapter without orders.
            if (chapter.groups.Exists(static group => group.tasks.Count == 0))
                throw recipe.Head.Error("Between two \"then\" there must be an order.");
        }
        import.Write("mergetask.json", Encoding.UTF8.GetBytes(EngineJson.Write(table)));
    }

    static MergeTask.TaskItem Order(Words line, Catalogue catalogue)
    {
        int id = (int)(line.Number() ?? throw line.Error("An order begins with its id."));
        List<string> needs = line.Several(Catalogue.IsItem);
        // There is no number behind an item; each name stands for one piece.
        if (needs.Count is < 1 or > 3)
            throw line.Error("An order needs one to three items.");
        return new()
        {
            id = id,
            level = (int)line.Number("level", 1),
            type = MergeTask.TaskType.Main,
            collects = [.. needs.Select(need => new MergeTask.CollectItem { mergeId = catalogue.Item(need, line), count = 1 })],
            rewards = [Reward(MergeReward.RewardType.Star, "stars"), Reward(MergeReward.RewardType.Exp, "exp")],
        };

        // A missing word counts as 0 and fails the test, so an order has to bring at least 1 of
        // both stars and experience.
        MergeReward Reward(MergeReward.RewardType type, string word) =>
            line.Number(word, 0) is >= 1 and var count ? new() { type = type, count = (int)count } : throw line.Error($"An order brings \"{word}\".");
    }
}
