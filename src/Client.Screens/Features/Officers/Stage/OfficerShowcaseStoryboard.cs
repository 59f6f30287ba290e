using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Officers;

/// <summary>The stage behind an officer's figures: the officer, the sign of their people, and a light that celebrates with them. It follows the player from one to the next.</summary>
public class OfficerShowcaseStoryboard : StoryboardBase<OfficerShowcaseActor>
{
    /// <summary>How many to each side are loaded ahead, and how many pictures stay in memory.</summary>
    const int Neighbours = 2, Kept = 15;

    static readonly int SwapTrigger = NameHash.Of("SwapTrigger");
    static readonly int LevelUpTrigger = NameHash.Of("LevelUp2DTrigger");
    static readonly int PromoteTrigger = NameHash.Of("Promote2DTrigger");

    [Stored] OfficerShowcaseActor _officerActor;
    [Stored] OfficerShowcaseActor _backgroundActor;

    /// <summary>The home of each people, by the art id of its group.</summary>
    readonly Dictionary<int, AssetBundleResource> _places = [];

    /// <summary>The figures that were wanted last are at the end.</summary>
    readonly List<AssetBundleResource> _figures = [];
    InventorySectionContext? _inventorySectionContext;
    Officer? _activeOfficer;

    public override bool IsLoading => base.IsLoading || PictureOf(_officerActor) is { IsLoading: true };

    Officer? Selected => _inventorySectionContext?.CurrentInventoryItem?.Officer;

    protected override void OnEnabled()
    {
        Follow();
        GameEvents.OFFICERS_LEVEL_UP_SUCCESS.Subscribe(OnLevelUp);
        GameEvents.OFFICERS_PROMOTE_SUCCESS.Subscribe(OnPromotion);
    }

    protected override void OnDisabled()
    {
        _inventorySectionContext?.DirtyFlagsObservable.Unsubscribe(OnContextUpdateEventCallback);
        GameEvents.OFFICERS_LEVEL_UP_SUCCESS.Unsubscribe(OnLevelUp);
        GameEvents.OFFICERS_PROMOTE_SUCCESS.Unsubscribe(OnPromotion);
    }

    public override void SetDirector(CinematicDirector director)
    {
        base.SetDirector(director);
        _inventorySectionContext?.DirtyFlagsObservable.Unsubscribe(OnContextUpdateEventCallback);
        _inventorySectionContext = director.DataContext as InventorySectionContext;
        Follow();
        SetOfficer(Selected);
    }

    /// <summary>Does nothing: the officer stands there until the player has seen them.</summary>
    public override void TrySkipSequence()
    {
    }

    protected override void SpawnInstance(SceneObject template, OfficerShowcaseActor actorData)
    {
        base.SpawnInstance(template, actorData);
        if (actorData == _officerActor || actorData == _backgroundActor)
            Show(Selected);
    }

    void Follow() => _inventorySectionContext?.DirtyFlagsObservable.Subscribe(OnContextUpdateEventCallback, InventorySectionContext.DirtyFlags.Selection);

    void OnContextUpdateEventCallback(int flags)
    {
        if (Selected == null || ReferenceEquals(Selected, _activeOfficer))
            return;

        SetOfficer(Selected);
        _animator.SetTriggerWrapper(SwapTrigger);
    }

    void SetOfficer(Officer? desiredOfficer)
    {
        if (desiredOfficer == null)
            return;

        _activeOfficer = desiredOfficer;
        Show(desiredOfficer);
        LoadNeighbours();
    }

    void Show(Officer? officer)
    {
        if (officer == null || LookOf(officer) is not { } look)
            return;

        var isFromRight = _inventorySectionContext!.LastMovementWasToIncrement;
        if (PictureOf(_officerActor) is { } figure)
            figure.Show(look, officer.State == OfficerState.Locked, isFromRight);
        if (PictureOf(_backgroundActor) is { } place)
            place.Show(PlaceOf(officer), isLocked: false, isFromRight);
    }

    StagePicture? PictureOf(OfficerShowcaseActor actor) => _director != null && _director.TryGetActor(actor.ActorId, out var instance) ? instance.Instance.GetComponent<StagePicture>() : null;

    /// <summary>The officer's look, which may be missing, since servers know officers before their pictures are there.</summary>
    internal static AssetBundleResource? LookOf(Officer officer) => Hub.AssetBundles.AssetLookup.FindDefinitionWithFallbackID<CharacterDefinition>(officer.Spec.IdRefs?.ArtId ?? 0, 0)?.Figure;

    /// <summary>The sign of the officer's people.</summary>
    internal static AssetBundleResource FindPlace(Officer officer) => AssetBundleResource.GenerateAssetBundleResource($"pictures/people/place_{(int)officer.Spec.SynergyArtId}")!;

    AssetBundleResource PlaceOf(Officer officer)
    {
        var people = (int)officer.Spec.SynergyArtId;
        if (!_places.TryGetValue(people, out var place))
            _places.Add(people, place = FindPlace(officer));
        return place;
    }

    /// <summary>Paging needs no wait then.</summary>
    void LoadNeighbours()
    {
        var officers = _inventorySectionContext!;
        for (var i = Math.Max(0, officers.CurrentIndex - Neighbours); i <= Math.Min(officers.CurrentIndex + Neighbours, officers.ListCount - 1); i++)
        {
            if (officers.InventoryItemList[i].Officer is not { } officer || LookOf(officer) is not { } figure)
                continue;
            figure.Load(null, SceneObject, false);
            _figures.Remove(figure);
            _figures.Add(figure);
        }

        for (; _figures.Count > Kept && !_figures[0].IsLoading; _figures.RemoveAt(0))
            _figures[0].Release(clearMemory: true);
    }

    void OnLevelUp(HashedGameEvent what, object? officer) => Celebrate(officer, LevelUpTrigger);
    void OnPromotion(HashedGameEvent what, object? officer) => Celebrate(officer, PromoteTrigger);

    void Celebrate(object? officer, int trigger)
    {
        if (ReferenceEquals(officer, _activeOfficer))
            _animator.SetTriggerWrapper(trigger);
    }
}
