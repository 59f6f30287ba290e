namespace Vantro.Orvex.HUD;

/// <summary>What is said about a new part of the HUD, and where that is; null for the middle of the screen.</summary>
public sealed record HudWord(RectTransform? Body, LocaleTextContext Words);
