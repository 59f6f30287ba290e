namespace Vantro.Client.UI;

/// <summary>The layer of a screen. Each is a sorting layer of the same name.</summary>
public enum UIPriority
{
    Background = -1, Default, Hud, Dialog, Tutorial, Loading, Error, Debug
}
