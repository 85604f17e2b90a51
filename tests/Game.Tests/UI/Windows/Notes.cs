/*
 * Supplies small windows built in memory from XML templates, and keeps in one static list what
 * happens to them. Notes.Open registers the templates and returns a manager; once that manager
 * makes a window, the hooks of Note and its button click each add a word such as showA. Tests
 * change a window through its delegates and Ready, then compare the words that Take joins and
 * clears.
 */
using System.Text;
using Pebblewick.Engine;
using static Pebblewick.UIWindowManager;

namespace Pebblewick.Tests.UI;

/// <summary>Windows with a button each, and a list of what happened to them.</summary>
static class Notes
{
    public static readonly List<string> Heard = [];

    public static UIWindowManager Open()
    {
        AddTemplates("NoteA", "NoteB", "NoteC", "Lasting");
        return WindowScene.Open();
    }

    static void AddTemplates(params string[] names) =>
        AssetBundle.Open("notes", new("notes", BundleArchive.Write([.. names.Select(name => (name + ".xml", Encoding.UTF8.GetBytes($"""
            <Node name="{name}" rect="center 0 0 400 400">
              <UIWindowAnimation />
              <Node name="Button{name[^1]}" rect="center 0 0 200 80"><Image /><Button /></Node>
            </Node>
            """)))])));

    /// <summary>What happened since the last look.</summary>
    public static string Take()
    {
        string heard = string.Join(' ', Heard);
        Heard.Clear();
        return heard;
    }
}

abstract class Note : UIWindow
{
    /// <summary>
    /// The last character of the window's name, by the same rule as in the template: NoteA gives
    /// ButtonA, and clickA when that is tapped.
    /// </summary>
    char Letter => Name[^1];

    /// <summary>Holds back a show.</summary>
    public Task Ready = Task.CompletedTask;

    public Action? Clicked, PreShow, HideOver, Gone;

    protected override void OnCreate() => AddClickEvent("Button" + Letter, () =>
    {
        // The word goes in before the delegate runs, so a click whose delegate throws is still
        // heard.
        Notes.Heard.Add("click" + Letter);
        Clicked?.Invoke();
    });

    protected override void OnPreShow()
    {
        Notes.Heard.Add("show" + Letter);
        PreShow?.Invoke();
    }

    protected override Task OnPreShowAsync() => Ready;
    protected override void OnShowOver() => Notes.Heard.Add("shown" + Letter);

    protected override void OnHideOver()
    {
        Notes.Heard.Add("hidden" + Letter);
        HideOver?.Invoke();
    }

    protected override void OnGone() => Gone?.Invoke();

    protected override void OnBackKey() => Notes.Heard.Add("back" + Letter);
}

sealed class NoteA : Note;

sealed class NoteB : Note;

sealed class NoteC : Note;
