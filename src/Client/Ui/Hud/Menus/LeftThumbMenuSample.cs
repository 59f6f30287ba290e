namespace Vantro.Orvex.HUD;

public sealed class LeftThumbMenuSample() : ThumbMenuSample("left");
