namespace Vantro.Orvex.Navigation;

/// <summary>How far the map's camera is.</summary>
public enum ZoomLevels
{
    None, Near, Middle, Far
}
