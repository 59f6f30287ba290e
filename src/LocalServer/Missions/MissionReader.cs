using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Texts;
using Attributes = Orvex.LocalServer.Messages.GameServer.MissionObjective.Types.MissionAttributes;

namespace Orvex.LocalServer.Missions;

/// <summary>Reads one file of missions. What can stand in it is told in content/server/missions/README.md.</summary>
internal sealed partial class MissionReader(
    TableFile file, StarMap map, HostileKinds hostiles, Cast cast, IReadOnlySet<long> officers, IDictionary<long, StarbaseSpec> modules)
{
    /// <summary>The steps of a mission are numbered behind its own number, its lines behind both.</summary>
    public const int StepsOfAMission = 100;
    public const int LinesOfAMission = 1000;

    /// <summary>How close to a place is there.</summary>
    private const int Near = 200;

    /// <summary>More than any system measures.</summary>
    private const int Anywhere = 10_000;

    private const int NoPicture = -1;

    // Kinds of first steps, as the client counts them.
    public const int Unlock = 1;
    private const int TapOnButton = 0, TapOnPrey = 2, TapOnPlace = 3, TapOnStar = 4, TapOnModule = 5, Collect = 7;
    private const long Everything = -1;

    /// <summary>What the client has at the edges of the screen, in its order.</summary>
    private static readonly string[] s_edges =
    [
        "player_profile", "chat", "resources", "offers", "jobs", "missions", "navigation", "station_status", "fleet_bar", "left_thumb", "right_thumb",
        "alliance_help", "loyalty", "hud_frame", "wave_defense",
    ];

    private static readonly string[] s_notSteps = ["needs", "reward"];

    public MissionPlan Read(XElement element)
    {
        var id = file.Read<long>(element, "id");
        var level = file.Read<int>(element, "level");
        var giver = Person(element, "from");
        var elements = element.Elements().Where(child => !s_notSteps.Contains(child.Name.LocalName)).ToList();
        var steps = elements.Select((step, index) => ReadStep(step, id, index + 1, elements.Count, level, giver)).ToList();
        CheckTalk(element, steps);
        CheckEncounters(elements);
        var goods = element.Elements("reward").Select(reward => (Step: file.Read<int>(reward, "step", 0), Things: reward.Elements().Select(ReadThing).ToList())).ToList();
        var rewards = new Dictionary<long, IReadOnlyList<Find>>();
        foreach (var last in steps.Where(step => step.CompletionOptions.Count == 0))
        {
            rewards[last.Id] = [.. goods.Where(reward => reward.Step == 0 || StepId(id, reward.Step) == last.Id).SelectMany(reward => reward.Things)];
            last.Rewards.Add(new Messages.GameServer.Inventory { Items = { rewards[last.Id].Select(thing => thing.ToItem()) } });
        }

        var places = Numbers(element, "at");
        // A mine, or a planet with stations, has something else to offer to whoever taps it.
        foreach (var place in places.Where(place => map.FindBody(place).Body is not { Kind: "Planet", IsMine: false }))
        {
            file.Fault(element, $"{place} is no planet that could offer a mission: mines can't, nor those with stations.");
        }

        // The picture has one place: what the mission is about stands there instead of who gives it.
        var (ship, prop) = (file.Read<long>(element, "ship", NoPicture), file.Read<long>(element, "prop", NoPicture));
        var spec = new Mission
        {
            Id = id,
            FirstObjectiveId = StepId(id, 1),
            FleetRequired = file.Read<bool>(element, "fleet", false),
            Type = file.Read<bool>(element, "contract", false) ? MissionType.ContractStation : MissionType.Acquired,
            Objectives = { steps },
            AcceptanceRequirements = { element.Element("needs") is { } needs ? needs.Elements().Select(ReadCondition) : [] },
            Metadata = new MissionMetaData
            {
                MissionIdRefs = new IdRefs { LocaId = id, ArtId = id },
                CharacterIdRefs = new IdRefs { LocaId = giver?.Id ?? NoPicture, ArtId = giver?.Id ?? NoPicture },
                ForegroundActorId = ship == NoPicture && prop == NoPicture ? giver?.Id ?? NoPicture : NoPicture,
                BackgroundId = NoPicture,
                ForegroundPropId = prop,
                ForegroundNodeId = NoPicture,
                ForegroundSystemId = NoPicture,
                ForegroundShipId = ship,
                ForegroundModuleId = NoPicture,
                FactionId = file.Read<long>(element, "faction", NoPicture),
                Priority = file.Read<int>(element, "order", (int)id),
                PreventArchiving = file.Read<bool>(element, "stays", false),
            },
        };
        return new MissionPlan(spec, Numbers(element, "after"), places, rewards, file.Read<int>(element, "experience", 0), level)
        {
            Wear = file.Read<double>(element, "wear", 0),
            IsSold = file.Read<bool>(element, "sold", false),
            Encounters = [.. elements.Select((step, index) => (Id: StepId(id, index + 1), step.Name)).Where(static step => step.Name == "meet").Select(static step => step.Id)],
            Shortcuts = [.. elements.Select((step, index) => (Id: StepId(id, index + 1), IsFree: file.Read<bool>(step, "free", false)))
                .Where(static step => step.IsFree).Select(static step => step.Id)],
        };
    }

    /// <summary>Questions and gifts are the end of a talk: without one players never come to them.</summary>
    private void CheckTalk(XElement element, List<MissionObjective> steps)
    {
        for (var i = 0; i < steps.Count; i++)
        {
            if (steps[i].Type == ObjectiveType.DonateResources && steps[i].Metadata.DialogueStart.Count == 0)
            {
                file.Fault(element, $"Nobody asks for the gift of step {i + 1} <before> it.");
            }

            if (steps[i].Type == ObjectiveType.DilemmaObjective && (i == 0 || steps[i - 1].Metadata.DialogueEnd.Count == 0 || steps[i].Metadata.DialogueEnd.Count > 0
                || steps.Exists(step => steps[i].CompletionOptions.Contains(step.Id) && step.Metadata.DialogueStart.Count == 0)))
            {
                file.Fault(element, $"Somebody speaks <after> the step that leads to the choice of step {i + 1}, and <before> each that follows it; nobody after the choice itself.");
            }
        }
    }

    /// <summary>Whoever wins at once has done the next step, too, and hears what is said about it.</summary>
    private void CheckEncounters(List<XElement> steps)
    {
        for (var i = 0; i < steps.Count; i++)
        {
            if (steps[i].Name == "meet" && (i + 1 == steps.Count || steps[i + 1].Name != "hunt" || steps[i + 1].Element("before") != null || steps[i].Element("after") != null))
            {
                file.Fault(steps[i], "A <hunt> stands behind this, and nobody speaks between them: what there is to say hangs on who has won.");
            }
        }
    }

    private static long StepId(long mission, int number) => mission * StepsOfAMission + number;

    private MissionObjective ReadStep(XElement element, long mission, int number, int count, int level, Person? giver)
    {
        var (type, attributes, target) = ReadGoal(element);
        var id = StepId(mission, number);
        var step = new MissionObjective
        {
            Id = id,
            Type = type,
            ObjectiveSpecId = (int)type,
            ObjectiveFaction = file.Read<long>(element, "side", 0),
            Attributes = attributes,
            Difficulty = level,
            TargetCounterValue = target,
            IsDynamic = IsAnywhere(attributes),
            // A ship of a better grade is built, however good the others get.
            Metadata = new MissionObjectiveMetaData { TransId = id, ActionSpecId = (int)(attributes is { UpgradeShipAttributes.ShipGrade: > 1 } ? ObjectiveType.BuildFromBlueprint : type), HasStickyToast = file.Read<bool>(element, "sticky", true) },
        };
        step.Metadata.DialogueStart.AddRange(ReadTalk(element, "before", mission, giver));
        step.Metadata.DialogueEnd.AddRange(ReadTalk(element, "after", mission, giver));
        step.Metadata.DialogueDilemma.AddRange(ReadTalk(element, "asks", mission, giver));

        step.Metadata.SectionId = element.Attribute("in") == null ? NoPicture : SectionOf(file.Text(element, "in"));
        step.Metadata.ActionFlow.AddRange(element.Elements().Where(static child => child.Name.LocalName is "tap" or "unlock" or "collect").Select(child => ReadLesson(child, mission)));

        // The next step follows when nothing else is said.
        var next = element.Attribute("next") != null ? Numbers(element, "next") : number < count ? [number + 1] : [];
        step.CompletionOptions.AddRange(next.Where(static option => option > 0).Select(option => StepId(mission, (int)option)));
        // The last step stays the current one. The client says the words after it only if it needn't wait for another.
        step.AutoComplete = step.CompletionOptions.Count == 0;
        if (next.Any(option => option > count) || (type == ObjectiveType.DilemmaObjective ? next.Count < 2 || number == 1 || step.Metadata.DialogueDilemma.Count != 1 : next.Count > 1))
        {
            file.Fault(element, "A choice has a question and at least two steps to choose from, and follows another step; all others lead to one.");
        }

        return step;
    }

    /// <summary>Sections travel as the sum of their name's letters, each place worth 31 times the next.</summary>
    private static int SectionOf(string name) => name.Aggregate(0, static (sum, letter) => unchecked(sum * 31 + letter));

    /// <summary>Reads one thing that a new player is shown and has to press, or what opens at the edges of the screen.</summary>
    private ActionFlow ReadLesson(XElement tap, long mission)
    {
        file.Allow(tap, "on", "place", "star", "module", "says", "open");
        var (type, id) = tap switch
        {
            _ when tap.Name.LocalName == "unlock" => (Unlock, tap.Attribute("open") == null ? Everything : EdgesOf(tap)),
            _ when tap.Name.LocalName == "collect" => (Collect, 0),
            _ when tap.Attribute("on") != null => (TapOnButton, KeyHash.Of(file.Text(tap, "on"))),
            _ when tap.Attribute("place") != null => (TapOnPlace, file.Read<long>(tap, "place")),
            _ when tap.Attribute("star") != null => (TapOnStar, file.Read<long>(tap, "star")),
            _ when tap.Attribute("module") != null => (TapOnModule, file.Read<long>(tap, "module")),
            _ => (TapOnPrey, 0),
        };
        return new ActionFlow { Type = type, ActionId = id, TransId = tap.Attribute("says") == null ? NoPicture : mission * LinesOfAMission + file.Read<long>(tap, "says"), HasBackground = true };
    }

    /// <returns>A bit for each.</returns>
    private long EdgesOf(XElement unlock)
    {
        var open = 0L;
        foreach (var name in unlock.Attribute("open")!.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var index = Array.IndexOf(s_edges, name);
            if (index < 0)
            {
                file.Fault(unlock, $"\"{name}\" is nothing that can open. There are: {string.Join(", ", s_edges)}.");
            }

            open |= 1L << Math.Max(index, 0);
        }

        return open;
    }

    /// <summary>The server looks for the nearest place by itself.</summary>
    private static bool IsAnywhere(Attributes attributes) => attributes is { MineResourcesAttribues.TargetSystem: 0 } or { StartMiningAttribues.TargetSystem: 0 };

    /// <summary>A speaker whom nobody can have in a crew is no officer, and brings a name and a picture.</summary>
    private IEnumerable<DialogueChunk> ReadTalk(XElement step, string name, long mission, Person? giver) => step.Elements(name).Select(talk =>
    {
        var speaker = Person(talk, "who");
        var chunk = new DialogueChunk
        {
            FactionId = NoPicture,
            CharacterId = speaker != null && officers.Contains(speaker.Id) ? speaker.Id : NoPicture,
            CharacterPosition = speaker == giver ? DialogueSide.Left : DialogueSide.Right,
            TransIds = { Numbers(talk, "lines").Select(line => mission * LinesOfAMission + line) },
        };
        if (chunk.CharacterId == NoPicture)
        {
            chunk.CharacterIdRefs = new IdRefs { LocaId = speaker?.Id ?? NoPicture, ArtId = speaker?.Id ?? NoPicture };
        }

        if (chunk.TransIds.Count == 0)
        {
            file.Fault(talk, "Whoever speaks says at least one line.");
        }

        return chunk;
    });

    private Find ReadThing(XElement thing) => thing.Name.LocalName == "person"
        ? new Find(InventoryItemType.InventoryOfficer, Person(thing, "who")?.Id ?? 0, 1)
        : Find.Read(file, thing);

    private Person? Person(XElement element, string attribute)
    {
        var key = file.Text(element, attribute);
        var person = cast.All.FirstOrDefault(person => person.Key == key);
        if (person == null)
        {
            file.Fault(element, $"{People.Person.File} has nobody called \"{key}\".");
        }

        return person;
    }

    private List<long> Numbers(XElement element, string attribute)
    {
        var numbers = new List<long>();
        file.Know(element.Attribute(attribute));
        foreach (var word in ((string?)element.Attribute(attribute) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (long.TryParse(word, CultureInfo.InvariantCulture, out var number))
            {
                numbers.Add(number);
            }
            else
            {
                file.Fault(element, $"\"{word}\" is no number.");
            }
        }

        return numbers;
    }
}
