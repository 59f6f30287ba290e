namespace Vantro.Orvex.Ships;

/// <summary>Says from where a part of a ship is looked at. It only marks a view: another camera flies there.</summary>
public record ScanCamera(Camera Camera, Transform LookAt);
