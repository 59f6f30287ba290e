using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.PlayerAvatars;

using GameEvents = Vantro.OrvexServer.Events.GameEvents;

/// <summary>Gets the pictures of portraits, and knows which portraits and frames are new to the player.</summary>
public class FrameAndAvatarsManager : MonoSingleton<FrameAndAvatarsManager>
{
    /// <summary>{0} is the art id, {1} the number of the picture.</summary>
    public const string AvatarTextureTemplate = "avatar_texture_{0}.png";
    public const string FrameTextureTemplate = "frame_texture_{0}.png";
    public const string FrameAvatarMaskTemplate = "frame_avatar_mask_{0}.png";
    public const string FrameEffectTextureTemplate = "frame_effect_texture_{0}_{1}.png";
    public const string AvatarEffectTextureTemplate = "avatar_effect_texture_{0}_{1}.png";

    /// <summary>Portraits in memory, each a quarter of a megabyte. Those that are shown stay in any case. More than a long list has, or each row would make its own anew.</summary>
    const int MostPortraits = 140;

    /// <summary>How long it waits after a picture couldn't be had.</summary>
    const double SecondsToNextTry = 60;

    [Stored] AvatarFrameSettings _avatarFrameSettings;
    [Stored] AvatarFrameMaterialConfigsList _avatarEffects;
    [Stored] AvatarFrameMaterialConfigsList _frameEffects;

    // Portraits in the order in which they were asked for, the last at the end.
    readonly List<((long Avatar, long Frame) Arts, Portrait Portrait)> _portraits = [];
    CachedService<InventoryService> _inventoryService;
    FrameAndAvatarContext? _adminContext;

    /// <summary>Where the pictures lie; {0} is the name of the file.</summary>
    public static string AssetUrl => PlatformSettingsManager.Instance.PrimaryUrlConfig?.FrameAvatarAssetsUrl ?? "";

    internal PortraitSheet Sheet { get; } = new();
    public AvatarFrameSettings AvatarFrameSettings => _avatarFrameSettings;
    public AvatarFrameMaterialConfigsList AvatarEffects => _avatarEffects;
    public AvatarFrameMaterialConfigsList FrameEffects => _frameEffects;

    /// <summary>How the game's own messages look.</summary>
    public FrameAndAvatarContext AdminContext => _adminContext ??= new FrameAndAvatarContext(true,
        Specs.GetCosmeticByArtId(_avatarFrameSettings.Admin.FrameId, CosmeticType.Frame),
        Specs.GetCosmeticByArtId(_avatarFrameSettings.Admin.AvatarId, CosmeticType.Avatar), CosmeticType.Unknown);

    /// <summary>Portraits and frames that the player has won and not looked at yet.</summary>
    public int AvatarPipsAmount => CountNew(CosmeticType.Avatar);
    public int FramesPipsAmount => CountNew(CosmeticType.Frame);
    static SpecManager Specs => SpecManager.Instance;
    static SectionManager Sections => Hub.SectionManager;

    /// <summary>Puts both together. The portrait is there at once; its pictures come later. Give it back when it isn't shown any more.</summary>
    public Portrait Take(Cosmetic? avatar, Cosmetic? frame)
    {
        var arts = (avatar?.IdRefs?.ArtId ?? -1, frame?.IdRefs?.ArtId ?? -1);
        var known = _portraits.FindIndex(entry => entry.Arts == arts);
        var portrait = known < 0 ? new Portrait(avatar, frame, this) : _portraits[known].Portrait;
        if (known >= 0)
            _portraits.RemoveAt(known);
        _portraits.Add((arts, portrait));
        portrait.Users++;
        MakeRoom();
        portrait.Load();
        return portrait;
    }

    public void GiveBack(Portrait portrait)
    {
        portrait.Users--;
        MakeRoom();
    }

    /// <summary>Looks again for what a portrait lacks. Whoever shows it needn't do anything for that.</summary>
    internal void TryAgainLater(Portrait portrait) => StartRoutine(TryAgain(portrait));

    /// <summary>Fetches the player's own portrait, so that it stands there from the first moment.</summary>
    public void PrefetchEquippedAvatar()
    {
        if (LocalPlayer.Profile is { } player)
            PrefetchAvatarImages([.. new[] { player.AvatarItem, player.FrameItem }.OfType<Cosmetic>()]);
    }

    public void PrefetchAllOtherAvatarImages() => PrefetchAvatarImages(Specs.GetCosmetics());

    /// <summary>Brings those to the disk that aren't there yet.</summary>
    public void PrefetchAvatarImages(IList<Cosmetic>? cosmetics)
    {
        for (var i = 0; i < (cosmetics?.Count ?? 0); i++)
        {
            if (cosmetics![i] is not { IdRefs.ArtId: var art } cosmetic)
            {
                Debug.LogErrorFormat("{0}:: Incorrect cosmetic setup at index {1}!", GetType().Name, i);
                continue;
            }

            if (cosmetic.Type == CosmeticType.Avatar)
            {
                Prefetch(AvatarTextureTemplate, art);
            }
            else if (cosmetic.Type == CosmeticType.Frame)
            {
                Prefetch(FrameTextureTemplate, art);
                Prefetch(FrameAvatarMaskTemplate, art);
                if (!_frameEffects.TryGetConfig(art, out var effect) || !effect.UsesEffects)
                    continue;
                if (effect.UsesTexture0)
                    Prefetch(FrameEffectTextureTemplate, art, 0);
                if (effect.UsesTexture1)
                    Prefetch(FrameEffectTextureTemplate, art, 1);
                if (effect.UsesTexture2)
                    Prefetch(FrameEffectTextureTemplate, art, 2);
            }
        }
    }

    /// <summary>Whether a badge may count it.</summary>
    public bool IsValid(InventoryItem? item) => item is { ItemType: InventoryItemType.InventoryCosmetics, Cosmetic: { } cosmetic }
        && !_avatarFrameSettings.IgnoreAvatarInUI(item.IdRefs?.ArtId ?? 0) && !InventoryManager.Instance.IsCosmeticLocked(cosmetic);

    static void Prefetch(string template, params object[] parameters)
    {
        var path = string.Format(CultureInfo.InvariantCulture, AssetUrl, string.Format(CultureInfo.InvariantCulture, template, parameters));
        if (!Hub.DownloadCacheManager.IsStored(path))
            new CompressedImageDownloader().DownloadImageAtPath(path, false);
    }

    protected override void Listen()
    {
        GameEvents.SyncCompletedEvent += PrefetchEquippedAvatar;
        Sections.OnEnterSection += OnEnterSection;
    }

    static IEnumerator TryAgain(Portrait portrait)
    {
        for (var next = Clock.UnscaledTime + SecondsToNextTry; Clock.UnscaledTime < next;)
            yield return null;
        portrait.TryAgain();
    }

    void MakeRoom()
    {
        while (_portraits.Count > MostPortraits && _portraits.FindIndex(static entry => entry.Portrait.Users == 0) is >= 0 and var oldest)
        {
            _portraits[oldest].Portrait.Destroy();
            _portraits.RemoveAt(oldest);
        }
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && Client.Sections.Utils.IsEnteringGameSessionStartSection(phase, status))
            PrefetchAllOtherAvatarImages();
        return CheckFeedback.Ignore;
    }

    int CountNew(CosmeticType type) => (_inventoryService.Service?.GetAllCosmetics() ?? []).Count(item =>
        item.Cosmetic?.Type == type && IsValid(item) && NewFlagType.InventoryItemCosmetics.IsNew(item.Id));
}
