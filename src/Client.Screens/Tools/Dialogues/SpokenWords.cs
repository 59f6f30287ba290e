/*
 * Builds one mission in memory, with its steps, dialogues and English texts, so that dialogue
 * screens can be tried. The constructor does nearly all of it: AddStep adds an objective to the
 * shared _mission, Speech makes the spoken lines, and Words ties them to a step. Say collects each
 * text in _texts, which goes to the locale database as the last act of the constructor. Ids are
 * derived from how many steps and texts exist already, so the order of the calls decides them.
 * Played and Offered then derive two states of the mission from the same _mission.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Google.Protobuf;

namespace Vantro.Client.Tools;

/// <summary>A mission for developers: a report, a favour and a decision. It brings its own words, in English only.</summary>
public sealed class SpokenWords
{
    const long Venn = 445906055;
    const long Kolm = 1139027607;
    /// <summary>
    /// Step ids are this times 100 plus a running number, and line ids are this times 1000 plus
    /// one, so a hundredth step would leave the range that belongs to this mission.
    /// </summary>
    const long MissionId = 990001;
    const int Metal = 2;
    const string TextCategory = "entity";

    /// <summary>
    /// Grows with each call of Say, and Speech takes its count as part of the next line's id, so
    /// nothing may be removed from it while the constructor runs.
    /// </summary>
    readonly List<TranslationData> _texts = [];
    readonly Mission _mission = new()
    {
        Id = MissionId, Type = MissionType.ContractStation, Metadata = new MissionMetaData
        {
            MissionIdRefs = new IdRefs { LocaId = MissionId }, CharacterIdRefs = new IdRefs { LocaId = Venn, ArtId = Venn }, BackgroundId = -1, ForegroundActorId = -1, ForegroundPropId = -1,
            ForegroundNodeId = -1, ForegroundSystemId = -1, ForegroundShipId = -1, ForegroundModuleId = -1, FactionId = -1
        }
    };
    /// <summary>
    /// Must be set before Answer is called, because Answer links each outcome to it. Played reads
    /// the first of those links.
    /// </summary>
    readonly MissionObjective _question;

    public SpokenWords()
    {
        Say("title", MissionId, "A Letter Without a Street");
        Say("narrative", MissionId, "It was posted a hundred years ago, yesterday. Somebody wants to know by whom.");
        // The first step gets the id 990001 * 100 + 0 + 1 = 99000101; the favour, the question and
        // the two answers follow as 99000102 to 99000105.
        var report = AddStep(ObjectiveType.DummyObjective, "Listen to Venn");
        Report = Words(DialogueDataType.Standard, report,
            Speech(Venn, DialogueSide.Left, "Commander. The mail ship brought one letter too many.", "It has no street, no station and no star. It has an hour. Somebody thought that would do."),
            Speech(Kolm, DialogueSide.Right, "Dravec Kolm, Karsk border. That letter passed my office in the correct form, and I should like to know where it went."));
        Report.DialogueChunks![0].IsFirstInMission = true;

        var favour = AddStep(ObjectiveType.DonateResources, "Give 120 Ironvar to the night shift");
        // The amount here and the "120 Ironvar" in the title above are separate values, so change
        // both together.
        Receive(favour, MissionObjective.AttributesFieldNumber, new MissionObjective.Types.MissionAttributes { DonateResourcesAttributes = new() { ResourceId = Metal, ResourceAmount = 120 } });
        favour.Metadata.ActionSpec = new ActionSpec { Domain = Domain.Dialogues, ActionType = ActionType.Purchase };
        favour.InitializeRequirements(Hub.App.Services);
        // The active objective carries the same id as the step, which marks the favour as under
        // way without a real mission behind it.
        favour.UpdateActiveObjective(new ActiveObjective { Id = favour.Id, State = ObjectiveState.Active }, new ActiveMission());
        Favour = Words(DialogueDataType.Donate, favour, Speech(Venn, DialogueSide.Left, "The night shift could use some metal. They would never ask, so I do."));

        _question = AddStep(ObjectiveType.DilemmaObjective, "Decide who reads the letter");
        // This speech is kept apart from the one in Decision, because its first line's id also
        // serves as the question of the dilemma.
        var asks = Speech(Venn, DialogueSide.Left, "So. Who reads it first?");
        Decision = Words(DialogueDataType.Dilemma, _question, Speech(Kolm, DialogueSide.Right, "The letter, commander. Please."));
        _question.DilemmaObj = new DilemmaData
        {
            QuestionTranslationID = asks.TransIds[0], CurrentMissionID = MissionId, DialogueChunk = asks, CharacterPosition = DialogueSide.Left,
            NextObjectives = [Answer("Hand it to the marshal. He keeps his word.", 0, 2, 400), Answer("Let the League buy it. They count aloud, at least.", 1, 3, 150)]
        };

        // Chains the steps: the report leads to the favour and the favour to the question. The
        // question's own links were added by Answer.
        report.CompletionOptions.Add(favour.Id);
        favour.CompletionOptions.Add(_question.Id);
        // Has to come after the last Say, since only texts collected by then are handed over.
        // Without a locale database the step is skipped.
        LanguageManager.Instance.LocaleDB?.AddTranslations(TextCategory, true, _texts, false);
    }

    public DialogueData Report { get; }
    public DialogueData Favour { get; }
    public DialogueData Decision { get; }

    /// <summary>The mission after the decision.</summary>
    public IMission Played()
    {
        // Answer ran first for the marshal, so option 0 is his outcome, 99000104.
        var next = _question.CompletionOptions[0];
        var played = new ActiveMission { Id = MissionId, MissionId = MissionId, Spec = _mission, State = MissionState.InProgress };
        Receive(played, ActiveMission.ActiveObjectiveFieldNumber, new ActiveObjective { Id = next, State = ObjectiveState.Active });
        // Takes the ids that stand before the chosen outcome. With the steps in the order they
        // were added, that is 99000101 to 99000103; the other outcome stands behind it and stays
        // out of the history.
        played.ObjectiveHistory.AddRange(_mission.Objectives.Select(static step => step.Id).TakeWhile(id => id != next));
        played.ParseObjectives(false, null, 0);
        return played;
    }

    /// <summary>The mission before anybody has taken it, with every kind of condition.</summary>
    public IMission Offered()
    {
        // Changes a copy, so that the other type and the requirements don't reach the _mission
        // that Played and the dialogues share.
        var offer = _mission.Clone();
        offer.Type = MissionType.Acquired;
        offer.WireAcceptanceRequirements.AddRange([
            new() { Type = MissionRequirementType.SAllOfficersCoreStatTotal, AllOfficersCoreStatTotalParams = new() { Type = OfficerCoreStatType.Attack, Value = 30 } },
            new() { Type = MissionRequirementType.SAtLeastOneOfficerWithCoreStat, AtLeastOneOfficerWithCoreStatParams = new() { Type = OfficerCoreStatType.Health, Value = 12 } },
            new() { Type = MissionRequirementType.SStarbaseModuleLevel, StarbaseModuleLevelParams = new() { Type = 15, Value = 4 } },
            new() { Type = MissionRequirementType.SPreviouslyCompletedMission, PreviouslyCompletedMissionParams = new() { Value = MissionId } },
            new() { Type = MissionRequirementType.SHullType, HullTypeParams = new() { Type = HullType.Survey, Value = 1 } },
            new() { Type = MissionRequirementType.SHullGrade, HullGradeParams = new() { Grade = 2, Value = 3 } },
            new() { Type = MissionRequirementType.SComponentValue, ComponentValueParams = new() { Type = "SENSOR", Value = 10 } },
            new() { Type = MissionRequirementType.SPlayerLevelRange, PlayerLevelRangeParams = new() { MinValue = 5 } },
            new() { Type = MissionRequirementType.SFactionStanding, FactionStandingParams = new() { Id = 1, Amount = 3 } }]);
        return offer;
    }

    /// <summary>
    /// Adds one outcome of the question as a step of its own, with a reply from Venn and a reward.
    /// The order of the calls fixes both the step's id and its place among the question's options.
    /// </summary>
    DilemmaData.DilemmaContext Answer(string text, long faction, int resource, long amount)
    {
        var next = AddStep(ObjectiveType.ReturnFleetToStation, "Recall a fleet");
        next.IsDilemmaOutcome = true;
        _question.CompletionOptions.Add(next.Id);
        Say("choice", next.Id, text);
        // The result isn't needed here, because Words has already stored the dialogue in the step.
        Words(DialogueDataType.Standard, next, Speech(Venn, DialogueSide.Left, "Noted. I hope that one of us is right."));
        var pay = new InventoryItem(new ResourceData(OrvexApp.Service<ResourcesService>().GetResourceSpec(resource), amount), false);
        return new DilemmaData.DilemmaContext(next, [pay], faction);
    }

    MissionObjective AddStep(ObjectiveType type, string title)
    {
        // Counts the steps before the new one is added, so the numbers run from 1 without gaps.
        var id = MissionId * 100 + _mission.WireObjectives.Count + 1;
        Say("title", id, title);
        var step = new MissionObjective { Id = id, Type = type, Metadata = new MissionObjectiveMetaData { TransId = id } };
        _mission.WireObjectives.Add(step);
        return step;
    }

    /// <summary>
    /// Stores the new dialogue as the start of the step and also returns it, with links back to the
    /// step and the mission.
    /// </summary>
    DialogueData Words(DialogueDataType type, MissionObjective step, params DialogueChunk[] speeches) =>
        step.ObjectiveStart = new DialogueData(type, speeches) { DialogueObjective = step, Mission = _mission };

    DialogueChunk Speech(long who, DialogueSide side, params string[] lines)
    {
        var speech = new DialogueChunk { CharacterIdRefs = new IdRefs { LocaId = who, ArtId = who }, CharacterPosition = side };
        foreach (var line in lines)
        {
            // Say adds one text per line, so the count differs for each. Three texts exist before
            // the first line is spoken (two of the mission, one step title), which makes its id
            // 990001003.
            var id = MissionId * 1000 + _texts.Count;
            Say("line", id, line);
            speech.TransIds.Add(id);
        }

        return speech;
    }

    /// <summary>What only the server writes comes as from there.</summary>
    static void Receive(IMessage message, int field, IMessage part)
    {
        // The size must fit exactly. ComputeMessageSize already counts the length prefix; a
        // shorter array would make the writer throw, and spare zero bytes at the end would be read
        // as an invalid tag.
        var bytes = new byte[CodedOutputStream.ComputeTagSize(field) + CodedOutputStream.ComputeMessageSize(part)];
        var output = new CodedOutputStream(bytes);
        output.WriteTag(field, WireFormat.WireType.LengthDelimited);
        output.WriteMessage(part);
        message.MergeFrom(bytes);
    }

    /// <summary>
    /// The key is the hash of kind and id, such as "title_990001", formatted independently of the
    /// culture so that the same text gets the same key everywhere.
    /// </summary>
    void Say(string kind, long id, string text) =>
        _texts.Add(new TranslationData("", MurMurHash3.Hash(string.Create(CultureInfo.InvariantCulture, $"{kind}_{id}")), text, ContentIdStatus.Ok));
}
