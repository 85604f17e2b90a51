namespace Pebblewick;

/// <summary>How a login on a platform ended.</summary>
/// <param name="Error">Empty unless something went wrong.</param>
public readonly record struct SocialLogin(string Token = "", string UserId = "", string Error = "", bool IsCancelled = false);

/// <summary>A platform on which players have an account.</summary>
public interface ISocialNetwork
{
    bool IsLoggedIn { get; }

    /// <summary>Shows the player the login of the platform.</summary>
    /// <param name="permission">What the game wants to read.</param>
    Task<SocialLogin> LogIn(string permission);

    void LogOut();

    /// <summary>Asks for data of whoever is logged in.</summary>
    Task<(string Text, string Error)> Ask(string path);
}
