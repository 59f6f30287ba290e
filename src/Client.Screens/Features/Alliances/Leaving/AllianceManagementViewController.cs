using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Orvex.Alliances;

/// <summary>Invite others, see the alliance as they see it, or leave. Whoever leads it has to hand it over first, and the last one ends it.</summary>
public class AllianceManagementViewController : AllianceSectionViewController<AllianceSectionContext>
{
    [Stored] BaseListContainer _scroller;
    [Stored] AllianceProfileWidget _facts;

    /// <summary>Contexts in the order of <see cref="ManagementOption"/>.</summary>
    [Stored] AllianceManagementListWidgetContext[] _carouselWidgetContexts = [];
    [Stored] LocaleTextContext _leaveMessageBoxTitleContext = new();
    [Stored] LocaleTextContext _leaveMessageBoxDescriptionContext = new();
    [Stored] LocaleTextContext _mustTransferMessageBoxTitleContext = new();
    [Stored] LocaleTextContext _mustTransferMessageBoxDescriptionContext = new();
    [Stored] LocaleTextContext _disbandMessageBoxTitleContext = new();
    [Stored] LocaleTextContext _disbandMessageBoxDescriptionContext = new();
    [Stored] LocaleTextContext _transferLeadershipContext = new();
    [Stored] LocaleTextContext _armadaMessageBoxTitleContext = new();
    [Stored] LocaleTextContext _armadaMessageBoxDescriptionContext = new();
    [Stored] LocaleTextContext _assaultMessageBoxTitleContext = new();
    [Stored] LocaleTextContext _assaultMessageBoxDescriptionContext = new();
    [Stored] LocaleTextContext _cannotLeaveAllianceNotAtHomeMessageBoxTitleContext = new();
    [Stored] LocaleTextContext _cannotLeaveAllianceNotAtHomeMessageBoxDescriptionContext = new();

    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void AboutToShow()
    {
        Hear(CanvasContext.DirtyFlagsObservable, OnChanged, AllianceSectionContext.DirtyFlagsConsts.ALLIANCE_PROFILE);
        UpdateCarousel();
    }

    protected override void AboutToHide()
    {
        _scroller.ClearContents();
        _facts.Drop();
    }

    void OnChanged(int flags) => UpdateCarousel();

    void UpdateCarousel()
    {
        var entries = new List<AllianceManagementListWidgetContext>();
        if (Alliances.HasPermissionToPerformAction(AlliancePermission.AddUser, CanvasContext.Profile))
            Add(ManagementOption.SendInvites, static () => SectionID.Alliance_SendInvite.Enter());
        Add(ManagementOption.ViewPublicProfile, static () => Alliances.ShowAlliancePublicProfile());
        Add(ManagementOption.Leave, OnLeaveButtonClicked);
        _scroller.ClearAndGenerateContents(this, entries);
        if (CanvasContext.Profile is { } profile)
            _facts.Present(this, profile);

        void Add(ManagementOption option, Action onClick)
        {
            var entry = _carouselWidgetContexts[(int)option];
            entry.OnClick = onClick;
            entries.Add(entry);
        }
    }

    /// <summary>Asks anew whether the player leads the alliance, and how many are left: much may have happened since the screen opened.</summary>
    void OnLeaveButtonClicked()
    {
        if (CanvasContext.Profile is not { } profile)
            return;

        var waiting = ScreenManager.Await();
        Alliances.FetchAllianceProfile(profile.Id, waiting.Then<AllianceProfile>(_ => StartLeaveMessagesSequence(), fail: _ =>
        {
            if (!waiting.IsTooLate)
                StartLeaveMessagesSequence();
        }));
    }

    /// <summary>Whoever can't leave reads so at once. The others are asked.</summary>
    void StartLeaveMessagesSequence()
    {
        // The player may have been put out meanwhile.
        if (CanvasContext?.Profile is not { } profile)
            return;

        if (!LocalPlayer.IsAtHome)
            Show(_cannotLeaveAllianceNotAtHomeMessageBoxTitleContext, _cannotLeaveAllianceNotAtHomeMessageBoxDescriptionContext, ButtonLayoutMode.Ok, null);
        else if (profile is { IsLeader: true, Members.Count: > 1 })
            ShowTransferMessage();
        else if ((ArmadaManager.Instance.GetPlayerArmada() ?? LocalPlayer.Fleets.Select(static fleet => fleet.ArmadaAttack).FirstOrDefault(static joined => joined != null)) is { } armada)
            ShowLeaveMessageArmada(armada.Target?.Type == ArmadaTargetType.AllianceStation);
        else
            ShowLeaveMessage();
    }

    void ShowLeaveMessageArmada(bool isAssault) => Ask(
        isAssault ? _assaultMessageBoxTitleContext : _armadaMessageBoxTitleContext,
        isAssault ? _assaultMessageBoxDescriptionContext : _armadaMessageBoxDescriptionContext, ShowLeaveMessage);

    void ShowLeaveMessage()
    {
        if (CanvasContext.Profile!.Members.Count == 1)
            Ask(_disbandMessageBoxTitleContext, _disbandMessageBoxDescriptionContext, Leave);
        else
            Ask(_leaveMessageBoxTitleContext, _leaveMessageBoxDescriptionContext, Leave);
    }

    void ShowTransferMessage() => Show(_mustTransferMessageBoxTitleContext, _mustTransferMessageBoxDescriptionContext, ButtonLayoutMode.Custom,
        static () => SectionID.Alliance_Members.Enter(), new GenericButtonContext { OverrideLabelConfiguration = true, LayoutType = ButtonLayoutType.LabelOnly, MainTextContext = _transferLeadershipContext });

    void Leave()
    {
        var (here, waiting) = (Hub.SectionManager.CurrentSection, ScreenManager.Await());
        Alliances.LeaveAlliance(new CallbackContainer<AllianceProfile>(_ =>
        {
            waiting.End();
            ChatManager.Instance.ResetAllianceChannels();
            // This page is about the alliance that was left. Whoever reads another one stays there.
            if (here.IsCurrent)
                SectionID.Alliance_Join.Enter();
        }, _ => waiting.End()));
    }

    static void Ask(LocaleTextContext title, LocaleTextContext description, Action onConfirm) => Show(title, description, ButtonLayoutMode.OkCancel, onConfirm);

    static void Show(LocaleTextContext title, LocaleTextContext description, ButtonLayoutMode mode, Action? onYes, GenericButtonContext? rightButton = null)
    {
        var box = MessageBoxContext.Message(title, description);
        (box.ButtonMode, box.ButtonColorMode) = (mode, ButtonColorMode.BlueRed);
        if (rightButton != null)
            (box.CustomButtonLeftKey, box.CustomButtonRightKey) = (box.CancelContext, rightButton);
        box.Ask(onYes);
    }
}
