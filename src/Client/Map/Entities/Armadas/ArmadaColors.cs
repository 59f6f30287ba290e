namespace Vantro.Orvex.Navigation.Armadas;

/// <summary>How armadas of one relation to the player are coloured on the map.</summary>
public class ArmadaColors
{
    [Stored] public ArmadaRelationType Type = ArmadaRelationType.Neutral;
    [Stored] public Color AttackLine = Color.White;
    [Stored] public Color Reticle = Color.White;
    [Stored] public Color AllianceTag = Color.White;
    [Stored] public Color Pin = Color.White;
    [Stored] public Color Pulse = Color.White;
    [Stored] public Color Wall = Color.White;
    [Stored] public Color RotatingPattern = Color.White;
}
