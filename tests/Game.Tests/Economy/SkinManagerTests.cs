/*
 * Checks how SkinManager completes an archive that lacks common skins or names unknown ones, and
 * that added merge skins survive saving and reloading. The config and the archive have to be in
 * place before the manager is constructed.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class SkinManagerTests
{
    [Fact]
    public void The_save_is_completed_with_what_everybody_has() => Fresh.Game(static _ =>
    {
        TestBoard.Publish(new SkinConfig
        {
            skins = [new()],
            heads = [.. Enumerable.Range(1, 12).Select(static id => new SkinConfig.HearConfig { id = id, head = $"head{id}" })],
            frames = [.. Enumerable.Range(1, 4).Select(static id => new SkinConfig.FrameConfig { id = id, frame = $"frame{id}" })],
        });
        ArchiveLoader.Save("SkinArchive", new SkinArchive { headSkinId = 99, headSkins = [3, 99], mergeSkinId = 7 });
        var skins = new SkinManager();
        // The owned head 3 stays in front, the missing ones follow in config order, and 99 drops
        // out as no config knows it.
        Assert.Equal([3, 1, 2, 4, 5, 6, 7, 8, 9, 10, 11, 12], skins.GetHeadList());
        Assert.Equal([1, 2, 3, 4], skins.GetFrameList());
        // The unknown head id is kept while its icon falls back to the first; the unowned merge
        // skin 7 becomes 0.
        Assert.Equal((99, "head1", 1, "frame1", 0), (skins.GetHeadId(), skins.GetHeadIcon(), skins.GetFrameId(), skins.GetFrameIcon(), skins.GetCurSkinId()));

        skins.AddMergeSkin(5);
        skins.AddMergeSkin(5);
        skins.SetCurSkinId(5);
        skins.SaveUserData();
        skins.ReloadOnSyncToClient();
        // Skin 5 was added twice and is held once.
        Assert.Equal([0, 1, 5], skins.GetMergeSkins());
        Assert.Equal(5, skins.GetCurSkinId());
    });
}
