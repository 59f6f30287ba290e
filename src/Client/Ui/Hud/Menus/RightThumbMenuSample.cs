namespace Vantro.Orvex.HUD;

public sealed class RightThumbMenuSample() : ThumbMenuSample("right");
