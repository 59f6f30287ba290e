using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro;

/// <summary>Lets what the player has collected fly to its places on the HUD. A part of the screen where it was earned.</summary>
[Serializable]
public class FlyByRewardsController
{
    static readonly long TrayHash = NameHash.Of("tray");
    static readonly long RewardsHash = NameHash.Of("rewards");
    static readonly long InventoryHash = NameHash.Of("inventory");

    /// <summary>The list whose views are cards with a <see cref="FlyByComponent"/>.</summary>
    [Stored] BaseListContainer _baseList = null!;

    /// <summary>Seconds until the callback.</summary>
    [Stored] float _timeToDelayAfterResources = 3;

    /// <summary>From one card to the next, as wide as their names may be. Where the window has less room for all of them they stand closer.</summary>
    [Stored] float _itemsSpacing = 168;

    /// <summary>Where the cards come up.</summary>
    [Stored(Optional = true)] RectTransform? _originPosition;

    /// <summary>Where they line up.</summary>
    [Stored] RectTransform _presentationRoot = null!;

    /// <summary>The screen has a place of its own for all rewards.</summary>
    [Stored] bool _screenHasRewardsContainer;

    /// <summary>A dark band lies behind the cards. It is for a view of the world: on a page it would hide buttons, and end where a list does.</summary>
    [Stored] bool _hasBand;

    int _currentIndex;

    /// <summary>From one card to the next on the screen.</summary>
    float _step;

    /// <summary>By which the first card lies left of the middle; below 0 for right of it.</summary>
    float _halfWidth;

    /// <summary>Where cards begin, for whoever rewards at several places.</summary>
    public RectTransform OriginPosition { set => _originPosition = value; }

    public bool IsSetup() => _baseList != null;

    /// <summary>Goes on when the screen is gone.</summary>
    public void SpawnRewards(List<InventoryItem> items, Action? callbackAfterAnimation) =>
        ShowCollectedResources(items, callbackAfterAnimation).RunApart();

    /// <summary>The cards fly on their own; the callback comes after a fixed time.</summary>
    public IEnumerator ShowCollectedResources(List<InventoryItem> items, Action? callback)
    {
        LineUp(items.Count);
        _baseList.OnDidBindAction += ConfigureFlyByComponent;
        _baseList.ClearAndGenerateContents(null, items);

        yield return _timeToDelayAfterResources;
        callback?.Invoke();
    }

    public void ConfigureFlyByComponent(IDataContextReceiver element, int index)
    {
        if (element.Context is not InventoryItem item || element.GetComponent<FlyByComponent>() is not { } card)
            return;

        card.ChooseGround(_hasBand, _currentIndex == 0);
        var (from, stop) = (_originPosition!.GetCenter(), OffsetPositionWithChildIndex(_presentationRoot) - (Vector3.UnitX * _halfWidth));
        if (_screenHasRewardsContainer)
            card.Init(from, stop, RewardsHash, 0, 0);
        else if (item.ItemType != InventoryItemType.InventoryResource)
            card.Init(from, stop, item.ItemType.GetCollectionPoint(), TrayHash);
        else if (item.ResourceData?.ResourceType is ResourceSubtype.Hard or ResourceSubtype.Soft)
            card.Init(from, stop, item.ResourceData.ID, InventoryHash, TrayHash);
        else
            card.Init(from, stop, InventoryHash, TrayHash, 0);
        card.CentreBand(_presentationRoot.Position);
    }

    /// <summary>Puts each card one place further.</summary>
    public Vector3 OffsetPositionWithChildIndex(RectTransform item) => item.Position + Vector3.UnitX * _step * _currentIndex++;

    /// <summary>The first card stands where one begins to read.</summary>
    void LineUp(int count)
    {
        var side = Fonts.Side;
        var (middle, width) = (side > 0 ? _presentationRoot.Position.X : Screen.Width - _presentationRoot.Position.X, _itemsSpacing * MathF.Abs(_presentationRoot.WorldScale.X));
        var step = MathF.Min(width, (Screen.Width - width) / Math.Max(1, count - 1));
        var row = step * (count - 1);
        var first = MathF.Max(width / 2, MathF.Min(middle - row / 2, Screen.Width - width / 2 - row));
        (_currentIndex, _step, _halfWidth) = (0, step * side, (middle - first) * side);
    }
}
