namespace Vantro.Orvex.TerritoryCapture;

/// <summary>The colours of alliances on the map. How strong one is, its alpha says.</summary>
public class TerritoryOverlayColors : SettingsAsset
{
    /// <summary>The colour of territories that nobody has.</summary>
    [Stored] Color32 _neutralColor;
    [Stored] Color32 _lockedColor;

    /// <summary>Around all that the player's alliance has.</summary>
    [Stored] Color32 _outlineColor;
    [Stored] Color32 _playerAllianceColor;

    /// <summary>The colour of whoever fights for a territory and has none yet.</summary>
    [Stored] Color32 _rivalColor;
    [Stored] Color32[] _territoryColors = [default];

    public Color32 NeutralColor => _neutralColor;
    public Color32 LockedColor => _lockedColor;
    public Color32 OutlineColor => _outlineColor;
    public Color32 PlayerAllianceColor => _playerAllianceColor;
    public Color32 RivalColor => _rivalColor;
    public int ColorCount => _territoryColors.Length;

    public Color32 GetColor(int colorIndex)
    {
        if (colorIndex >= ColorCount)
            Debug.LogErrorFormat("{0}::GetColorForIndex - Index {1} exceeds color count {2}", GetType().Name, colorIndex, ColorCount);
        return _territoryColors[colorIndex % ColorCount];
    }
}
