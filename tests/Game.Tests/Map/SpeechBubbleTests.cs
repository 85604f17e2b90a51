/*
 * Checks the bubble over a person on the map: a tap opens it with one of that person's lines, it
 * closes by itself after a short time, and opening the board closes it at once. The test runs as
 * one sequence, so its waits add up from tap to tap.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Map;

public class SpeechBubbleTests
{
    const int Bakery = 2;

    [Fact]
    public void Somebody_who_is_tapped_says_a_line_for_a_moment() => Fresh.Game(static game =>
    {
        game.Login();
        ArchiveLoader.Save("MapBuildingArchive_1", new MapBuildingArchive { buildings = { [Bakery] = new() { id = Bakery, level = 3 } }, lastBuildingId = Bakery });
        game.EnterVillage();
        game.AnswerAll();
        List<MapItem_DialogBubble> owners = [];
        SceneObject.FindActive("MapRoot(Clone)")!.All(owners, inactive: false);
        MapItem_DialogBubble owner = owners[0];
        // Aim gives a point on the screen, so it is asked for only after the camera has brought
        // the person into view and come to rest.
        GameMapLogic.Instance!.mapView.MoveCamera(new(owner.Transform.Position.X, owner.Transform.Position.Y), 0, null);
        game.Seconds(1);
        Vector2 body = Aim.PointOf(owner.Object);
        Assert.False(IsOpen);

        game.Tap(body);
        game.Seconds(1);
        Assert.True(IsOpen);
        string line = game.TextOf("MapUI_DialogBubble/m_textContent");
        Assert.Contains(line, owner.contents.Select(LocalizationManager.GetLocalizationStr));
        // A tap on somebody who is speaking must not change the line. The bubble is gone about 2.7
        // seconds after the first tap.
        game.Tap(body);
        game.Seconds(.5f);
        Assert.Equal(line, game.TextOf("MapUI_DialogBubble/m_textContent"));
        game.Seconds(1.2f);
        Assert.False(IsOpen);

        game.Tap(body);
        game.Seconds(.5f);
        Assert.True(IsOpen);
        game.OpenBoard();
        Assert.False(IsOpen);
        Assert.Empty(game.ErrorLines);
    });

    static bool IsOpen => SceneObject.FindActive("MapUI_DialogBubble(Clone)") != null;
}
