namespace Pebblewick;

/// <summary>Whether an ad can be shown, or why not.</summary>
public enum ShowResult { Success, LevelErr, CDErr, CountErr, SpaceErr, AdsNotFill, LogicPointNotFound }
