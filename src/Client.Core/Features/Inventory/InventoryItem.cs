/*
 * Describes a number of things of one kind, where ItemType decides which of the linked objects
 * (specs, officer, tech, resource, cosmetic) counts. The constructors set the kind and whatever
 * link is known; the rest is filled in when the item is resolved, so most properties must cope
 * with a null link. RefId, ID, IdRefs, Rarity and Grade each pick the link by kind and fall back
 * on the item's own data or a neutral value. IsNew and WasUsedFromChestSummary report their
 * changes through DirtyFlagsObservable. A new kind has to be added to each of these switches that
 * should know it.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// So many of one thing: owned, won or on offer. Servers only send ids; <see cref="InventoryService.ResolveReference"/> joins an item with
/// what it is an item of.
/// </summary>
public partial class InventoryItem : IRewardable, IActionData
{
    const int LogGroup = (int)OrvexLogGroups.Inventory;
    const int ShipyardModule = 15;
    const int UnknownArt = 72;
    /// <summary>
    /// Given as Count by the cosmetic constructor, since that has no amount to take;
    /// CreateSynthetic doesn't pass through there.
    /// </summary>
    const int ArtOfCount = 1111;

    /// <summary>
    /// Stands in for the hull while there is no BlueprintSpec; HullSpec doesn't read it once there
    /// is one, but IdRefs still tries it first.
    /// </summary>
    [AllowNull] HullSpec _hullSpec;
    ResourceData _resourceData;
    IdRefs? _idRefs;
    /// <summary>
    /// Overrides the grade of the resource or consumable. Set for offers from the store and carried
    /// along by cloning; null otherwise.
    /// </summary>
    ProgressData? _grade;
    Requirement? _shipyardRequirement;
    bool _isNew;

    /// <summary>Schematics are used up, blueprints are kept.</summary>
    public enum BlueprintState
    {
        /// <summary>
        /// Undefined lies below zero and means that there is no BlueprintSpec at all, which differs
        /// from a blueprint that is Locked.
        /// </summary>
        Undefined = -1, Locked, UnlockedBlueprints, UnlockedSchematics, IncompleteBlueprints, IncompleteSchematics
    }

    public partial class DirtyFlagsConsts
    {
        /// <summary>
        /// Each value is a bit of its own, so both changes can be marked at once. A new flag needs
        /// a bit that isn't taken in this partial class.
        /// </summary>
        public const int IS_NEW = 2;
        public const int WAS_USED = 4;
    }

    /// <summary>
    /// Count is taken from data.Amount at this moment. It doesn't follow later changes of the
    /// resource until UpdateFromResource is called again.
    /// </summary>
    public InventoryItem(ResourceData data, bool isOwned) : this()
    {
        Type = InventoryItemType.InventoryResource;
        ResourceParams = new ResourceInventoryItemParams();
        SetRefID(data.ID);
        IsOwned = isOwned;
        UpdateFromResource(data);
    }

    /// <summary>
    /// Only the id is known here. ResourceSpec stays null, so ID falls back on RefId and gives
    /// resourceID until ResourceData is set.
    /// </summary>
    public InventoryItem(long resourceID, long amount, bool isOwned) : this()
    {
        Type = InventoryItemType.InventoryResource;
        ResourceParams = new ResourceInventoryItemParams { Amount = amount };
        SetRefID(resourceID);
        (IsOwned, Count) = (isOwned, amount);
    }

    public InventoryItem(ComponentSpec? component, long amount, bool isBaked, bool isOwned) : this() =>
        (ComponentSpec, Count, IsBaked, IsOwned) = (component, amount, isBaked, isOwned);

    /// <summary>
    /// A null cosmetic is allowed; RefId and IdRefs then have no link to read from and use their
    /// fallbacks.
    /// </summary>
    public InventoryItem(Cosmetic? cosmetic, bool isOwned) : this()
    {
        (Type, Cosmetic, IsOwned, _idRefs) = (InventoryItemType.InventoryCosmetics, cosmetic, isOwned, cosmetic?.IdRefs);
        Count = ArtOfCount;
    }

    public InventoryItem(WorkerSpec worker, bool isOwned) : this() =>
        (Type, WorkerSpec, Count, IsOwned, _idRefs) = (InventoryItemType.InventoryWorker, worker, 1, isOwned, worker.IdRefs);

    public InventoryItem(ConsumableSpec consumable, long amount, bool isOwned) : this() =>
        (Type, ConsumableSpec, Count, IsOwned, _idRefs) = (InventoryItemType.InventoryConsumable, consumable, amount, isOwned, consumable.IdRefs);

    /// <summary>
    /// The copy is made first, so the two arguments win over what the other item had.
    /// </summary>
    public InventoryItem(InventoryItem item, bool isBaked, bool isOwned) : this(item) => (IsBaked, IsOwned) = (isBaked, isOwned);

    /// <summary>
    /// The id is stored besides the link, so that CommonParams has it for kinds or moments in which
    /// RefId can't take it from the officer.
    /// </summary>
    public InventoryItem(Officer officer, bool isOwned) : this()
    {
        (Type, Officer, IsOwned) = (InventoryItemType.InventoryOfficer, officer, isOwned);
        SetRefID(officer.Id);
    }

    public InventoryItem(ForbiddenTech forbiddenTech, bool isOwned) : this()
    {
        (Type, ForbiddenTech, IsOwned) = (InventoryItemType.InventoryForbiddenTech, forbiddenTech, isOwned);
        SetRefID(forbiddenTech.Id);
    }

    /// <summary>
    /// Without a hull the stored id is 0, and not the -1 that RefId gives when nothing is stored.
    /// </summary>
    public InventoryItem(HullSpec? hull, long amount, bool isOwned) : this()
    {
        (Type, _hullSpec, Count, IsOwned, _idRefs) = (InventoryItemType.InventoryBlueprint, hull, amount, isOwned, hull?.IdRefs);
        CommonParams = new CommonInventoryItemParams { RefId = hull?.Id ?? 0 };
    }

    public InventoryItem(BlueprintSpec blueprint, HullSpec hull, long amount, bool isOwned) : this(hull, amount, isOwned)
    {
        // Must come before HullSpec is set: the setter then writes the hull into the blueprint.
        // The other way round it would land in _hullSpec, and the getter would go on returning
        // whatever hull the blueprint had. The blueprint passed in is changed by this, for all who
        // share it.
        BlueprintSpec = blueprint;
        HullSpec = hull;
    }

    /// <summary>
    /// Builds a component, so no hull is stored; IdRefs then takes those of the component unless
    /// the blueprint's output is a hull.
    /// </summary>
    public InventoryItem(BlueprintSpec blueprint, long amount, ComponentSpec? component, bool isOwned) : this() =>
        (Type, BlueprintSpec, Count, ComponentSpec, IsOwned) = (InventoryItemType.InventoryBlueprint, blueprint, amount, component, isOwned);

    /// <summary>
    /// For items that are only to be shown: there is no spec behind them, and the art shows just
    /// for kinds whose IdRefs falls back on _idRefs.
    /// </summary>
    public InventoryItem(long artId, InventoryItemType itemType) : this() => (Type, _idRefs) = (itemType, new IdRefs { ArtId = artId });

    /// <summary>Makes the item that an offer in the store holds.</summary>
    public InventoryItem(ContentItem content, bool isBaked) : this()
    {
        IsBaked = isBaked;
        // When the text is no number, id is 0 and the references below are built with that 0. The
        // failure is logged further down, and the item is made all the same.
        var hasId = long.TryParse(content.Id, out var id);
        // A mission brings only a text and a chest a text and a picture, both under the content's
        // id. Other types start empty: they get theirs from a spec or through SafeMergeIdRefs.
        _idRefs = content.Type switch
        {
            "mission" => new IdRefs { LocaId = id },
            "chest" => new IdRefs { LocaId = id, ArtId = id },
            _ => new IdRefs()
        };
        switch (content.Type)
        {
            case "consumable":
                Type = InventoryItemType.InventoryConsumable;
                break;
            case "forbidden_tech_shard":
                Type = InventoryItemType.InventoryForbiddenTechShard;
                break;
            case "officer_shard":
                Type = InventoryItemType.InventoryOfficerShard;
                break;
            case "worker":
                Type = InventoryItemType.InventoryWorker;
                break;
            // Three names lead to a chest, but only "chest" had its references filled in above.
            case "chest" or "A" or "U":
                Type = InventoryItemType.InventoryChest;
                break;
            case "cosmetic":
                Type = InventoryItemType.InventoryCosmetics;
                break;
            case "mission":
                Type = InventoryItemType.InventoryMissionAccess;
                break;
            // An unknown type is logged and not thrown, so one odd offer doesn't stop the rest.
            // The item keeps its initial kind and still gets id, grade and count.
            default:
                Debug.LogErrorFormat(LogGroup,
                    "InventoryItem Constructor – Cannot create inventory item with content element as the content element type of {0} is unhandled!", content.Type);
                break;
        }

        if (hasId)
            SetRefID(id);
        else
            Debug.LogErrorFormat(LogGroup, "Unable to parse an ID of type long from content element ID {0}!", content.Id);
        // The level of the offer becomes the grade and goes before that of a spec. For example,
        // level 3 gives 3 out of MaxGrade even if the consumable's own grade differs.
        _grade = new ProgressData(content.Level, ResourceData.MaxGrade);
        (Count, IsRewardOrShopItem) = (content.Quantity, true);
    }

    /// <summary>Null for what is no blueprint.</summary>
    [AllowNull]
    public BlueprintSpec BlueprintSpec { get; set; }

    /// <summary>Null for what is no ship and builds none.</summary>
    public HullSpec HullSpec
    {
        get => BlueprintSpec != null ? BlueprintSpec.Hull : _hullSpec;
        set
        {
            // With a blueprint the hull is written into the spec itself, so other items with the
            // same BlueprintSpec see it too.
            if (BlueprintSpec != null)
                BlueprintSpec.Hull = value;
            else
                _hullSpec = value;
        }
    }

    /// <summary>Null for what is no component and builds none.</summary>
    [AllowNull]
    public ComponentSpec ComponentSpec { get; set; }

    [AllowNull]
    public ConsumableSpec ConsumableSpec { get; set; }

    [AllowNull]
    public WorkerSpec WorkerSpec { get; set; }

    [AllowNull]
    public Cosmetic Cosmetic { get; set; }

    /// <summary>Null for what is neither an officer nor an officer's shards.</summary>
    [AllowNull]
    public Officer Officer { get; set; }

    public ForbiddenTech ForbiddenTech { get; set; }

    public ResourceData ResourceData
    {
        get => _resourceData;
        // Sets both together so that they can't drift apart; null clears both. ResourceSpec can't
        // be set from outside for the same reason.
        set => (_resourceData, ResourceSpec) = (value, value?.Spec);
    }

    /// <summary>Null for what is no resource.</summary>
    [AllowNull]
    public ResourceSpec ResourceSpec { get; private set; }

    /// <summary>The player's own of the same kind.</summary>
    public IRewardable? Owned { get; set; }

    /// <summary>
    /// Says whether this very item is the player's, while Owned points to the player's holding of
    /// the same kind. One can be set without the other.
    /// </summary>
    public bool IsOwned { get; set; }
    public bool IsBaked { get; private set; }

    /// <summary>Stands for something that there isn't yet.</summary>
    public bool IsSynthetic { get; set; }

    public bool IsCritical { get; set; }
    public bool IsEquipped { get; set; }
    public bool IsRewardOrShopItem { get; set; }

    /// <summary>The chests that lie in a stack.</summary>
    public List<long> StackContentIDs { get; set; }

    public long AccumulatedAmount { get; set; }

    /// <summary>The player level that shows more of them.</summary>
    public long SyntheticNextUnlockAtLevel { get; set; }

    /// <summary>What the player got this for, when it is a conversion.</summary>
    public InventoryItem? SourceItem => MetadataParams?.SourceItem;

    /// <summary>
    /// Tries the linked object, then the stored id, then gives -1. A consumable sent with id 7
    /// answers 7 before its spec is joined. Shards, chests and blueprints aren't in the switch, so
    /// they go by the stored id even when their link is known.
    /// </summary>
    public long RefId => ItemType switch
    {
        InventoryItemType.InventoryConsumable => ConsumableSpec?.Id,
        InventoryItemType.InventoryOfficer => Officer?.Id,
        InventoryItemType.InventoryCosmetics => Cosmetic?.Id,
        InventoryItemType.InventoryWorker => WorkerSpec?.Id,
        InventoryItemType.InventoryForbiddenTech => ForbiddenTech?.Id,
        _ => null
    } ?? CommonParams?.RefId ?? -1;

    /// <summary>
    /// Differs from RefId only for resources and components, which answer with the id of their spec
    /// if they have one.
    /// </summary>
    public long ID => ItemType switch
    {
        InventoryItemType.InventoryResource => ResourceSpec?.Id,
        InventoryItemType.InventoryComponent => ComponentSpec?.Id,
        _ => null
    } ?? RefId;

    public long Id => ID;
    public InventoryItemType ItemType => Type;
    public long Amount => Count;

    /// <summary>Tells apart the resources that are used like things.</summary>
    public InventoryItemType ClientSideType => ItemType != InventoryItemType.InventoryResource ? ItemType : ResourceSpec?.Subtype switch
    {
        ResourceSubtype.SpeedupToken => InventoryItemType.InventorySpeedup,
        ResourceSubtype.ResourceBatch => InventoryItemType.InventoryResourceBatch,
        ResourceSubtype.PeaceShieldToken => InventoryItemType.InventoryShield,
        _ => ItemType
    };

    public IdRefs? IdRefs
    {
        get
        {
            switch (ItemType)
            {
                case InventoryItemType.InventoryComponent:
                    return ComponentSpec?.IdRefs;
                case InventoryItemType.InventoryBlueprint:
                    // The hull in the field goes first. Failing that, the output type decides: the
                    // blueprint's hull for a ship, the component for anything else. Null if the
                    // chosen one is missing.
                    return _hullSpec?.IdRefs ?? (BlueprintSpec?.OutputType == BlueprintOutputType.BlueprintOutputHull ? BlueprintSpec.Hull?.IdRefs : ComponentSpec?.IdRefs);
                case InventoryItemType.InventoryChest or InventoryItemType.InventoryStack:
                    // ChestParams, once there, has the last word, even when its own IdRefs are
                    // null; _idRefs serves only chests without it.
                    return ChestParams != null ? ChestParams.IdRefs : _idRefs;
                case InventoryItemType.InventoryResource:
                    return ResourceSpec?.IdRefs;
                case InventoryItemType.InventoryMissionAccess:
                    // Built at the first read and then kept, so an id set after that no longer
                    // changes the text.
                    return _idRefs ??= new IdRefs { LocaId = CommonParams?.RefId ?? 0 };
                case InventoryItemType.InventoryConsumable:
                    return ConsumableSpec?.IdRefs ?? _idRefs;
                case InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard:
                    // No fallback on _idRefs here: until the officer and its spec are known the
                    // result is null.
                    return Officer?.Spec?.IdRefs;
                case InventoryItemType.InventoryCosmetics:
                    return Cosmetic?.IdRefs ?? _idRefs;
                case InventoryItemType.InventoryWorker:
                    return WorkerSpec?.IdRefs ?? _idRefs;
                case InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech:
                    return ForbiddenTech?.ForbiddenTechSpec?.IdRefs ?? _idRefs;
                case InventoryItemType.InventoryUndefined:
                    // Gives callers a picture to show for an item of unknown kind instead of null.
                    return _idRefs ??= new IdRefs { ArtId = UnknownArt, LocaId = -1 };
                default:
                    return null;
            }
        }
    }

    /// <summary>
    /// The guards let an item whose spec isn't joined yet fall through to None instead of failing.
    /// Speedup tokens are resources too, but end at None because ClientSideType tells them apart. A
    /// cosmetic has its rarity as a number, and 0 stands in when there is no cosmetic.
    /// </summary>
    public RarityState Rarity => ItemType switch
    {
        InventoryItemType.InventoryComponent when ComponentSpec != null => ComponentSpec.Rarity,
        InventoryItemType.InventoryBlueprint when BlueprintSpec?.Hull != null => BlueprintSpec.Hull.Rarity,
        InventoryItemType.InventoryResource or InventoryItemType.InventoryResourceBatch or InventoryItemType.InventoryShield
            when ResourceSpec != null && ClientSideType != InventoryItemType.InventorySpeedup => ResourceSpec.Rarity,
        InventoryItemType.InventoryConsumable when ConsumableSpec != null => ConsumableSpec.Rarity,
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard when Officer?.Spec != null => Officer.Spec.Rarity,
        InventoryItemType.InventoryCosmetics => (Rarity)(Cosmetic?.Rarity ?? 0),
        InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech when ForbiddenTech?.ForbiddenTechSpec != null => ForbiddenTech.ForbiddenTechSpec.Rarity,
        InventoryItemType.InventoryStack when ChestParams != null => ChestParams.Rarity,
        _ => RarityState.None
    };

    /// <summary>A rare find that completes what it belongs to.</summary>
    public bool Jackpot => Rarity.Value is RarityState.Values.Rare or RarityState.Values.Epic &&
        (Officer?.Spec is { } officer ? Count >= ShardsToUnlock(officer) : BlueprintSpec != null && Count >= BlueprintSpec.PartsNeeded);

    /// <summary>How good it is, out of <see cref="ResourceData.MaxGrade"/>.</summary>
    public ProgressData? Grade => _grade ?? ItemType switch
    {
        InventoryItemType.InventoryResource => ResourceData?.Grade,
        InventoryItemType.InventoryConsumable => ConsumableSpec?.ConsumableGrade,
        _ => null
    };

    /// <summary>The player hasn't looked at it yet.</summary>
    public bool IsNew
    {
        // Offers, consumables and whatever was just unlocked don't count as new. For the rest
        // MetadataParams decides where there is one, except for blueprints, which go by the field.
        get => !IsRewardOrShopItem && Officer?.JustUnlocked != true && ForbiddenTech?.JustUnlocked != true && ItemType != InventoryItemType.InventoryConsumable &&
            (ItemType != InventoryItemType.InventoryBlueprint && MetadataParams != null ? MetadataParams.IsNew : _isNew);
        set
        {
            // Setting the same value again must not wake the listeners.
            if (_isNew == value)
                return;
            _isNew = value;
            // The flag has to be set before the event, so that listeners can tell what changed.
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.IS_NEW);
            DirtyFlagsObservable.TriggerReactiveEvent();
        }
    }

    /// <summary>
    /// Changes what the button offers: a peace shield token turns to View, and the subtype in
    /// ButtonContextIdentifierParameters becomes negative so that another text is chosen.
    /// </summary>
    public bool WasUsedFromChestSummary { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.WAS_USED); }

    /// <summary>
    /// Checked first, because GetBlueprintState is only meant to be asked about an item with a
    /// blueprint.
    /// </summary>
    public BlueprintState BlueprintStatus => BlueprintSpec == null ? BlueprintState.Undefined : this.GetBlueprintState();

    /// <summary>
    /// A requirement that was found is kept. A null isn't, so the search runs again at each read,
    /// which lets an item whose blueprint arrives later still find it.
    /// </summary>
    public Requirement? BlueprintShipyardLevelRequirement => _shipyardRequirement ??=
        BlueprintSpec?.Requirements.FirstOrDefault(static requirement => requirement is { Type: RequirementType.ModuleLevel, TargetId: ShipyardModule });

    public static InventoryItem CreateSyntheticAvatar(long artId) => CreateSynthetic(artId, CosmeticType.Avatar);
    public static InventoryItem CreateSyntheticFrame(long artId) => CreateSynthetic(artId, CosmeticType.Frame);

    /// <summary>
    /// Turns this very item into a chest and returns it for chaining; no new item is made.
    /// ChestParams is replaced, and IdRefs reads the art from there.
    /// </summary>
    public InventoryItem CreateSyntheticChest(long artId)
    {
        Type = InventoryItemType.InventoryChest;
        ChestParams = new ChestInventoryItemParams { IdRefs = new IdRefs { ArtId = artId } };
        return this;
    }

    /// <summary>Makes it the pile on which chests of a kind lie.</summary>
    public void PrepareStackItem() => (Type, Count, IsOwned, StackContentIDs) = (InventoryItemType.InventoryStack, 0, true, []);

    /// <summary>
    /// Replaces CommonParams as a whole. Where RefId finds a linked object with an id, that one
    /// still goes first.
    /// </summary>
    public void SetRefID(long refID) => CommonParams = new CommonInventoryItemParams { RefId = refID };
    public void UpdateFromResource(ResourceData data) => (ResourceData, Count) = (data, data.Amount);
    /// <summary>
    /// Adds the count alone; shards and metadata stay as they are, unlike in FlattenIntoItem. The
    /// bars catch up at the next GetProgress.
    /// </summary>
    public void Add(InventoryItem other) => Count += other.Count;

    public void ClearJustUnlockedFlag()
    {
        if (Officer != null)
            Officer.JustUnlocked = false;
        if (ForbiddenTech != null)
            ForbiddenTech.JustUnlocked = false;
        // Raised once after both flags, and also when neither was set. IsNew depends on them: it
        // is false while JustUnlocked is true, so it may turn true here.
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>What it is an item of.</summary>
    public object? GetSpecificTypeData() => ItemType switch
    {
        InventoryItemType.InventoryComponent => ComponentSpec,
        InventoryItemType.InventoryBlueprint => BlueprintSpec,
        InventoryItemType.InventoryResource => ResourceData,
        InventoryItemType.InventoryConsumable => ConsumableSpec,
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => Officer,
        InventoryItemType.InventoryShip => HullSpec,
        InventoryItemType.InventoryCosmetics => Cosmetic,
        InventoryItemType.InventoryWorker => WorkerSpec,
        InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech => ForbiddenTech,
        _ => null
    };

    static InventoryItem CreateSynthetic(long artId, CosmeticType type)
    {
        var item = new InventoryItem(artId, InventoryItemType.InventoryCosmetics);
        // item.ID is read while Cosmetic is still null, so it comes from the stored id or is -1.
        // The new cosmetic takes it over, and the item's ID stays the same afterwards.
        item.Cosmetic = new Cosmetic { Type = type, Id = item.ID, IdRefs = new IdRefs { ArtId = artId } };
        return item;
    }

    /// <summary>
    /// Joining takes the shards of the first rank. An officer without ranks gives 0, which
    /// BringsOfficer rules out by asking for more than 0.
    /// </summary>
    static int ShardsToUnlock(OfficerSpec officer) => officer.Ranks.Count > 0 ? officer.Ranks[0].ShardsRequired : 0;

    /// <summary>
    /// Merging can change Count and the metadata, so bars that were already handed out are brought
    /// up to date at once.
    /// </summary>
    partial void OnMergeFrom(InventoryItem other) => UpdateProgress();

    /// <summary>
    /// Carries over what the client has joined to the item. The linked objects and _idRefs are
    /// shared between both items, which is why SafeMergeIdRefs copies the references before it
    /// changes them. Setting ResourceData brings ResourceSpec along.
    /// </summary>
    partial void CloneClient(InventoryItem us, InventoryItem other)
    {
        (us.IsEquipped, us.IsBaked, us.BlueprintSpec, us.ComponentSpec) = (other.IsEquipped, other.IsBaked, other.BlueprintSpec, other.ComponentSpec);
        (us.ResourceData, us._idRefs, us.Officer, us.Owned, us.Cosmetic) = (other.ResourceData, other._idRefs, other.Officer, other.Owned, other.Cosmetic);
        (us.WorkerSpec, us.ConsumableSpec, us.ForbiddenTech) = (other.WorkerSpec, other.ConsumableSpec, other.ForbiddenTech);
        // Grade and bars belong to one item, so they are copied and not shared.
        us._grade = other._grade != null ? new ProgressData(other._grade) : null;
        us.CopyProgress(other);
    }
}
