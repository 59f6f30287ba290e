using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Challenges;
using Vantro.Orvex.Consumables;
using Vantro.Orvex.Officers;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.Slots;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The server has done what was ordered, and its answer can be read but says nothing.</summary>
[Collection("one client")]
public sealed class EmptyAnswerTests : IDisposable
{
    private const long Osei = 918273645, Kolm = 1139027607, Seat = 2201, SkillPlace = 3101, Strike = 3136, Amber = 11, Pilot = 12, Copper = 31, Boost = 1;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhateverWasOrderedIsKnownWithinAMinute()
    {
        _bench.ArriveAtHome();
        _bench.Control("give all");
        _bench.Control("give research 751 1");
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance join AMBER");
            _bench.Control("alliance lead");
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { IsLeader: true });
        _bench.StepUntil(static () => ChallengeManager.Instance.GetLadders().Count > 0);
        Do<long>(static done => UserProfileManager.Instance.EquipCosmetic(Look(Copper), done));
        Assert.True(ConsumableManager.Instance.TryGetAvailableSlotForConsumable(SpecManager.Instance.GetConsumableSpec(Boost)!, out var place, out _));
        Do<bool>(done => Service<ConsumableService>().RequestActivateConsumableInSlot(Boost, place!.Id, done));

        foreach (var order in new[] { "assign_preset", "slot_commander", "slot_selectable_skill", "clear_slot", "equip_cosmetic", "set_alliance_diplomacy", "start_challenge" })
        {
            _bench.Control($"empty {order} done");
        }

        Do<int>(static done => OfficerManager.Instance.SaveOfficerPreset("Night watch", 0, OfficerPresetSlot(), [Osei], done));
        Do<bool>(static done => Service<DrevanerService>().RequestUpdateCommanderInSlot(Kolm, Seat, done));
        Do<bool>(static done => Service<ResearchService>().RequestUpdateSkillInSlot(SkillPlace, Strike, done));
        Do<bool>(done => SlotManager.Instance.RequestClearEntitySlot(SlotManager.Instance.TryGetEntitySlotOfTypeById(place!.Id, SlotType.Consumable, EntityType.Player, out var held) ? held! : place, EntityType.Player, done));
        Do<long>(static done => UserProfileManager.Instance.EquipCosmetic(Look(Pilot), done));
        Do<long>(static done => UserProfileManager.Instance.UneqipCosmetic(Look(Copper), done));
        Do<AllianceProfile>(static done => Service<AllianceServerService>().ChangeDiplomacyStatus(Amber + 1, (int)AllianceDiplomacyStatus.Enemy, done));
        Do<long>(static done => Service<ChallengeService>().StartChallenge(ChallengeManager.Instance.GetLadders()[0].Id, done));
        _bench.Control("heal");

        _bench.Pass(60);
        var player = UserProfileManager.Instance.GetLocalUserProfile()!;
        Assert.Equal((Pilot, 2), (player.AvatarItem!.Id, player.FrameItem!.Id));
        _bench.AssertAgreed();
    }

    [Fact]
    public void PlacesForWorkersThatNobodyCouldTellAtTheStartAreAskedForAgain()
    {
        _bench.ExpectAnyErrors();
        _bench.Control("answer get_slots 507");
        _bench.ArriveAtHome();
        Assert.Equal(0, Places());
        _bench.Control("heal");
        _bench.StepUntil(static () => Places() > 0, 60);

        static int Places() => SlotManager.Instance.GetWorkerSlotOfJobTypeCount(JobType.StarbaseConstruction, EntityType.Player);
    }

    private static long OfficerPresetSlot()
    {
        OfficerManager.Instance.TryGetOfficerPresets();
        return OfficerManager.Instance.PresetSlots[0].Id;
    }

    private static Cosmetic Look(long id) => Service<SpecService>().GetCosmetic(id)!;

    private static T Service<T>() where T : class => OrvexApp.Service<T>();

    private void Do<T>(Action<CallbackContainer<T>> order)
    {
        var isDone = false;
        order(new CallbackContainer<T>(_ => isDone = true, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => isDone);
    }
}
