#nullable enable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Inventories;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>Lets the player choose his portrait and its frame: what he picks is shown at once, and worn when he says so.</summary>
public class PlayerAvatarsSelectionViewController : ViewController<PlayerAvatarsSelectionContext>
{
    const int Lock = (int)SectionID.AvatarSelection;
    const string Texts = "player_avatars";

    [Stored] FrameAndAvatarWidget _avatarWidget = null!;
    [Stored] SelectableList _scroller = null!;
    [Stored] TextLocalizer _nameLabel = null!;
    [Stored] GenericButtonWidget _genericButtonWidget = null!;
    [Stored] TabBarViewController _tabBarViewController = null!;

    FrameAndAvatarContext? _picked;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (CanvasContext == null)
            return;

        _avatarWidget.Present(null, CanvasContext.CurrentPlayerAvatar);
        _genericButtonWidget.SemaphoreButtonListener.SetSemaphoreIdentifiers(Lock, 0);
        _genericButtonWidget.SubscribeToOnClick(Wear);
        _scroller.SelectedElementChangedEvent += OnPicked;
        _tabBarViewController.DidChangeSelectedTabEvent += OnTabChanged;
        Fill();
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _genericButtonWidget.UnsubscribeFromOnClick(Wear);
        _scroller.SelectedElementChangedEvent -= OnPicked;
        _tabBarViewController.DidChangeSelectedTabEvent -= OnTabChanged;
        _scroller.ClearContents();
    }

    /// <summary>What was tried on there and not chosen is taken off.</summary>
    void OnTabChanged(int tab, object button)
    {
        CanvasContext.SelectedTabIndex = tab;
        CanvasContext.ResetSelectedPlayerAvatar();
        Fill();
    }

    void Fill()
    {
        var choices = CanvasContext.Choices;
        _scroller.ClearAndGenerateContents(null, choices);
        _picked = choices.Find(PlayerAvatarsSelectionContext.IsWorn);
        _scroller.SelectElement((object?)_picked);
        ShowPicked();
    }

    void OnPicked(int index, object? picked)
    {
        if (picked is not FrameAndAvatarContext choice || choice == _picked)
            return;
        _picked = choice;
        CanvasContext.Try(choice);
        ShowPicked();
    }

    void ShowPicked()
    {
        var isWorn = _picked != null && PlayerAvatarsSelectionContext.IsWorn(_picked);
        var isLocked = InventoryManager.Instance.IsCosmeticLocked(_picked?.Offered);
        _nameLabel.SetShown(_picked != null);
        if (_picked?.Offered is { } offered)
            _nameLabel.SetContext(new LocaleTextContext(_picked.Type == CosmeticType.Frame ? "frame_name_{0}" : "avatar_name_{0}", Texts) { IdentifierParameters = [offered.IdRefs.LocaId] });
        _genericButtonWidget.OverrideInteractable(_picked != null && !isWorn && !isLocked);
        _genericButtonWidget.OverrideTextContext(new LocaleTextContext(isWorn ? "equip_button_current" : isLocked ? "equip_button_locked" : "equip_button_new", Texts));
    }

    void Wear()
    {
        if (_picked?.Offered is { } offered)
            Hub.App.Services.GetService<UserProfileService>().EquipCosmetic(offered, new SemaphoreCallbackContainer<long>(_ => OnWorn(), null, Lock, 0));
    }

    void OnWorn()
    {
        if (CanvasContext == null)
            return;
        CanvasContext.ResetSelectedPlayerAvatar();

        // He may have picked another one meanwhile.
        if (_picked != null)
            CanvasContext.Try(_picked);
        ShowPicked();
    }
}
