/*
 * Declares the application's on/off switches, three shared by the whole process and one per
 * instance; ProtectUTCTime reads DevelopMode first, to choose between the machine's clock and the
 * server's.
 */
namespace Pebblewick;

partial class GameApp
{
    public static bool OpenSFX { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static bool OpenMusic { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static bool DevelopMode { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool OpenHighQuality { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
}
