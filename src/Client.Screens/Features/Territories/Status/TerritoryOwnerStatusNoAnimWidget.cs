namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Suits labels of the map, of which there are many.</summary>
public class TerritoryOwnerStatusNoAnimWidget : TerritoryOwnerStatusBaseWidget
{
    [Stored] Label _allianceNameText;
    [Stored(Optional = true)] Label? _allianceTagText;
    [Stored] Color _myAllianceTextColor = Color.White;
    [Stored] Color _otherAllianceTextColor = Color.White;
    [Stored(Optional = true)] SceneObject[] _loadedStateObjects = [];
    [Stored(Optional = true)] SceneObject[] _isOwnedStateObjects = [];
    [Stored(Optional = true)] SceneObject[] _notOwnedStateObjects = [];

    protected override void SetIsPlayerAllianceState(bool isPlayerAlliance)
    {
        foreach (var text in new[] { _allianceNameText, _allianceTagText })
        {
            if (text != null)
                text.Color = isPlayerAlliance ? _myAllianceTextColor : _otherAllianceTextColor;
        }
    }

    protected override void SetLoadingState(DataStatus dataStatus) => _loadedStateObjects.SetActive(dataStatus == DataStatus.Done);

    protected override void SetOwnedState(bool isOwned)
    {
        _isOwnedStateObjects.SetActive(isOwned);
        _notOwnedStateObjects.SetActive(!isOwned);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _loadedStateObjects.SetActive(false);
        _isOwnedStateObjects.SetActive(false);
        _notOwnedStateObjects.SetActive(false);
    }
}
