namespace Vantro.Orvex.Alliances.TerritoryCapture;

public enum TerritoryHubTab { Emissary, Bank, None = 10 }
