namespace Vantro.Engine;

/// <param name="RefreshRate">Pictures a second; 0 when it doesn't matter.</param>
public readonly record struct Resolution(int Width, int Height, int RefreshRate = 0);
