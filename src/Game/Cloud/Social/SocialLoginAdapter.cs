namespace Pebblewick;

public enum SocialPlatform { Facebook, Apple, Google }

/// <summary>The game's side of one platform on which players have an account.</summary>
public abstract class SocialLoginAdapter
{
    /// <summary>What the keys begin with under which the player's name there is kept.</summary>
    public abstract string StoredAs { get; }

    /// <summary>Asks the player to log in there. What comes of it is told to <see cref="SocialLoginManager.ChangeSDKState"/>.</summary>
    /// <param name="loginType">A <see cref="SocialPlatform"/>.</param>
    public abstract void Authorize(int loginType);

    /// <summary>Logs out there, and forgets who the player was.</summary>
    public abstract void CancelAuthorize();

    public abstract bool IsAuthorizedValid();

    /// <summary>Asks once more who the player is there.</summary>
    public abstract Task RefreshHead();

    /// <summary>Empty when nobody is logged in.</summary>
    public abstract string GetSocialLoginID();

    /// <summary>Keeps the login for the next starts.</summary>
    public abstract void SaveAuthorizeState();
}

/// <summary>Stands in until a platform is chosen.</summary>
public sealed class EmptyAdapter : SocialLoginAdapter
{
    public override string StoredAs => "EmptyAdapter";
    public override void Authorize(int loginType) { }
    public override void CancelAuthorize() { }
    public override bool IsAuthorizedValid() => false;
    public override Task RefreshHead() => Task.CompletedTask;
    public override string GetSocialLoginID() => "";
    public override void SaveAuthorizeState() { }
}
