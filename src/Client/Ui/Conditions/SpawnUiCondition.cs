namespace Vantro.Client.UI;

/// <summary>What a tab of the shop may ask before it is offered.</summary>
public enum SpawnUiCondition
{
    PcCurrencyOnly, ShowAmalgam, ShowArtifactRefining
}
