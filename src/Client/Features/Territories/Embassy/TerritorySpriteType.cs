/*
 * Tells GetSpriteResource which picture to return; None logs an error and gives null.
 */
namespace Vantro.Orvex.TerritoryCapture;

public enum TerritorySpriteType
{
    None, Fullscreen, Small, EmissarySprite
}
