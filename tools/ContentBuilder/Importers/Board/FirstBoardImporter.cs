using System.Text;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Board;

/// <summary>
/// The board with which a player begins, drawn as it lies: a line is a row, "." an empty cell. "~fruit_1" is in a web, "[fruit_1]" in a box, and
/// "fruit_1@5" waits for level 5.
/// </summary>
sealed class FirstBoardImporter : Importer
{
    const char Web = '~', Box = '[', BoxEnd = ']', Level = '@';

    public override string Ending => ".board";

    public override void Import(Import import)
    {
        Catalogue catalogue = Catalogue.ReadFor(import);
        var board = new UserMergeData();
        List<Words> rows = [.. RecipeReader.Read(import.File, import.Text).SelectMany(static recipe => recipe.Lines)];
        if (rows.Count != BoardGrid.BlockCountY)
            throw import.Error(1, $"The board has {BoardGrid.BlockCountY} rows, not {rows.Count}.");
        for (int y = 0; y < rows.Count; y++)
        {
            for (int x = 0; x < BoardGrid.BlockCountX; x++)
                board[new(x, y)] = Cell(rows[y].Text(), catalogue, rows[y]);
            rows[y].End();
        }
        NoteItems(board);
        import.Write("mergeareadata.json", Encoding.UTF8.GetBytes(EngineJson.Write(board)));
    }

    /// <summary>What lies free counts as had, with all from which one makes it. Without that a player would have no chain to order from.</summary>
    static void NoteItems(UserMergeData board)
    {
        const int had = 2;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (board[cell] is not { lockLevel: 0 } item)
                continue;
            for (int level = 0; level <= item.mergeLevel; level++)
                board.mergedInfos[MergeDataManager.GetMergeId(item.groupId, level)] = had;
        }
    }

    static UserMergeData.MergeItem? Cell(string word, Catalogue catalogue, Words row)
    {
        if (word == ".")
            return null;
        int openLevel = 0;
        if (word.Split(Level) is [var name, var level])
        {
            if (!int.TryParse(level, out openLevel) || openLevel < 1)
                throw row.Error($"\"{word}\" waits for no level.");
            word = name;
        }
        int lockLevel = openLevel > 0 || word[0] == Box ? 2 : word[0] == Web ? 1 : 0;
        MergeDataManager.ParseMergeId(catalogue.Item(word.Trim(Web, Box, BoxEnd), row), out int group, out int mergeLevel);
        return new() { groupId = group, mergeLevel = mergeLevel, lockLevel = lockLevel, openLevel = openLevel };
    }
}
