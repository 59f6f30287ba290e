namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Suits labels of the map, of which there are many.</summary>
public class TerritoryTakeoverStatusNoAnimWidget : TerritoryTakeoverStatusBaseWidget
{
    [Stored(Optional = true)] SceneObject[] _loadedStateObjects = [];
    [Stored(Optional = true)] SceneObject[] _takeoverActiveObjects = [];
    [Stored(Optional = true)] SceneObject[] _takeoverNotActiveObjects = [];
    [Stored(Optional = true)] Sprite? _playerAllianceInvolvedTakeoverSprite;
    [Stored(Optional = true)] Sprite? _notPlayerAllianceInvolvedTakeoverSprite;
    [Stored(Optional = true)] Image? _takeoverIcon;

    protected override void SetLoadingState(DataStatus dataStatus) => _loadedStateObjects.SetActive(dataStatus == DataStatus.Done);

    protected override void SetTakeoverActiveState(bool isActive)
    {
        _takeoverActiveObjects.SetActive(isActive);
        _takeoverNotActiveObjects.SetActive(!isActive);
    }

    protected override void SetPlayerInvolvedState(bool isPlayerInvolved)
    {
        if (_takeoverIcon != null)
            _takeoverIcon.Sprite = isPlayerInvolved ? _playerAllianceInvolvedTakeoverSprite : _notPlayerAllianceInvolvedTakeoverSprite;
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _loadedStateObjects.SetActive(false);
        _takeoverActiveObjects.SetActive(false);
        _takeoverNotActiveObjects.SetActive(false);
    }
}
