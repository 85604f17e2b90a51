namespace Pebblewick;

/// <summary>Hears the buttons of its parts, as long as they may be used: a window, or a panel of the map.</summary>
public interface IHearsClicks
{
    void AddClickEvent(Button button, Action handler);
}
