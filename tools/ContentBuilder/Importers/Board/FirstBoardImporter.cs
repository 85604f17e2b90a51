using System.Text;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Board;

/// <summary>
/// The board with which a player begins, or one of a little game, drawn as it lies: a line is a row, "." an empty cell, "-" a hole. "~fruit_1" is in
/// a web, "[fruit_1]" in a box, and "fruit_1@5" waits for level 5.
/// </summary>
sealed class FirstBoardImporter : Importer
{
    /// <summary>The recipe of the map's board; all others are named after little games.</summary>
    const string First = "board";

    const char Web = '~', Box = '[', BoxEnd = ']', Level = '@';

    public override string Ending => ".board";
    public override bool UsesGame => true;

    public override void Import(Import import)
    {
        Catalogue catalogue = Catalogue.ReadFor(import);
        foreach (Recipe recipe in RecipeReader.Read(import.File, import.Text))
        {
            if (recipe.Lines.Count != BoardGrid.BlockCountY)
                throw import.Error(1, $"The board has {BoardGrid.BlockCountY} rows, not {recipe.Lines.Count}.");
            if (recipe.Name == First)
            {
                var board = new UserMergeData();
                Fill(recipe, catalogue, (cell, item) => board[cell] = item);
                NoteItems(board);
                import.Write("mergeareadata.json", Encoding.UTF8.GetBytes(EngineJson.Write(board)));
            }
            else
            {
                var board = new LittleAreaArchive();
                Fill(recipe, catalogue, (cell, item) => board[cell] = item);
                import.Write($"littlegamearea_{recipe.Name}.json", Encoding.UTF8.GetBytes(EngineJson.Write(board)));
            }
        }
    }

    static void Fill(Recipe recipe, Catalogue catalogue, Action<Position, UserMergeData.MergeItem?> put)
    {
        for (int y = 0; y < BoardGrid.BlockCountY; y++)
        {
            Words row = recipe.Lines[y];
            for (int x = 0; x < BoardGrid.BlockCountX; x++)
                put(new(x, y), Cell(row.Text(), catalogue, row));
            row.End();
        }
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
        if (word == "-")
            return new() { lockLevel = -1 };
        int openLevel = 0;
        if (word.Split(Level) is [var name, var level])
        {
            if (!int.TryParse(level, out openLevel) || openLevel < 1)
                throw row.Error($"\"{word}\" waits for no level.");
            word = name;
        }
        int lockLevel = openLevel > 0 || word[0] == Box ? 2 : word[0] == Web ? 1 : 0;
        MergeDataManager.ParseMergeId(catalogue.Item(word.Trim(Web, Box, BoxEnd), row), out int group, out int mergeLevel);
        if (lockLevel > 0 && mergeLevel == catalogue.Data.groupConfig[group].maxLevel)
            throw row.Error($"\"{word}\" would stay covered for ever: only a merge frees it, and it is the highest of its chain.");
        return new() { groupId = group, mergeLevel = mergeLevel, lockLevel = lockLevel, openLevel = openLevel };
    }
}
