using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Officers;
using Vantro.Orvex.SharedFeatures;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Rewards;

/// <summary>A crate opens, and what was in it comes out one after the other, the best at the end. A click anywhere shows all of it at once.</summary>
public class ChestOpeningViewController : GenericRewardsScreenViewController
{
    static readonly int OpenParameter = NameHash.Of("Open");
    static readonly int SkipParameter = NameHash.Of("Skip");
    static readonly int DoneParameter = NameHash.Of("Done");
    static readonly int RowsParameter = NameHash.Of("Rows");

    [Stored] Animator _stage = null!;
    [Stored] ImageSelector _crate = null!;
    [Stored] ImageSelector _lid = null!;
    [Stored] TextLocalizer _crateName = null!;
    [Stored] Button _skipButton = null!;

    /// <summary>Moves on with the things that come out, where they need more rows than there is room for.</summary>
    [Stored] ScrollView _things = null!;

    /// <summary>Lies over the other one.</summary>
    [Stored] Button _thingsArea = null!;

    /// <summary>Officers have their cards beside the crate.</summary>
    [Stored] BaseListContainer _peopleLeft = null!;

    /// <inheritdoc cref="_peopleLeft"/>
    [Stored] BaseListContainer _peopleRight = null!;

    /// <summary>The line that introduces somebody who joins, at the end.</summary>
    [Stored] TextLocalizer _line = null!;

    /// <summary>Seconds until the lid is off.</summary>
    [Stored] float _timeToOpen = 1.5f;
    [Stored] float _timeBetweenGains = 0.28f;

    /// <summary>Seconds for which the crate holds back something rare.</summary>
    [Stored] float _timeOfSuspense = 0.7f;

    Routine? _opening;
    int _revealed;

    /// <summary>As many fit in any window of that shape.</summary>
    static int ThingsInRow => Screen.Width < Screen.Height ? 5 : 8;
    BaseListContainer[] Lists => [_rewardsList!, _peopleLeft, _peopleRight];

    /// <summary>What isn't shown on a card, like things together.</summary>
    protected override List<InventoryItem> Rewards => Enumerable.Reverse(m_context.FlattenedItemsList).Except(People).ToList();

    /// <summary>The cards: as many as there is room for, first who joins, then the rarest.</summary>
    List<InventoryItem> People => m_context.FlattenedItemsList.Where(static item => item.Officer != null)
        .OrderByDescending(OfficerGainWidget.HasJoined).ThenByDescending(static item => item.Officer.Spec.Rarity).Take(Screen.Width < Screen.Height ? 2 : 6).ToList();

    /// <summary>The gains in the order in which they come out: the best at the end.</summary>
    IEnumerable<IDataContextReceiver> Gains =>
        _rewardsList!.Instances.Concat(_peopleLeft.Instances.Concat(_peopleRight.Instances)
        .OrderByDescending(view => view.Context is InventoryItem person ? People.IndexOf(person) : -1));

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _crate.Identifier = $"chests/open_{m_context.IdRefs?.ArtId}";
        _lid.Identifier = $"chests/lid_{m_context.IdRefs?.ArtId}";
        _crateName.SetIdentifierParams(m_context.IdRefs?.LocaId ?? 0);
        OnClick(_skipButton, ShowAll);
        OnClick(_thingsArea, ShowAll);
        var people = People;

        // The best stand next to the crate.
        _peopleLeft.ClearAndGenerateContents(this, people.Where((_, place) => place % 2 == 0).Reverse().ToList());
        _peopleRight.ClearAndGenerateContents(this, people.Where((_, place) => place % 2 == 1).ToList());
        foreach (var list in Lists)
            list.OnDidBindAction += RevealLateComer;
        _revealed = 0;
        _stage.SetBool(DoneParameter, false);
        _stage.SetInteger(RowsParameter, Math.Min(2, (Rewards.Count + ThingsInRow - 1) / ThingsInRow));
        _stage.SetTrigger(OpenParameter);
        _opening = StartRoutine(Open());
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        StopRoutine(_opening);
        _opening = null;
        foreach (var list in Lists)
            list.OnDidBindAction -= RevealLateComer;
        _peopleLeft.ClearContents();
        _peopleRight.ClearContents();
    }

    /// <summary>Does nothing before all was seen.</summary>
    protected override void OnCollectClicked()
    {
        if (_opening != null)
            ShowAll();
        else
            base.OnCollectClicked();
    }

    IEnumerator Open()
    {
        yield return _timeToOpen;
        foreach (var view in Gains.ToList())
        {
            yield return view.Context is InventoryItem { Rarity.Value: >= RarityState.Values.Rare } ? _timeOfSuspense : _timeBetweenGains;
            Reveal(view);
            _revealed++;
        }

        yield return _timeBetweenGains;
        Finish();
    }

    void ShowAll()
    {
        if (_opening == null)
            return;

        StopRoutine(_opening);
        _stage.SetTrigger(SkipParameter);
        foreach (var view in Gains.Skip(_revealed).ToList())
            Reveal(view);
        Finish();
    }

    void Finish()
    {
        _opening = null;
        _stage.SetBool(DoneParameter, true);
        if (People.Find(OfficerGainWidget.HasJoined) is { Officer.Spec.IdRefs: { } newcomer })
            _line.SetContext(new LocaleTextContext("chests_newcomer", "chests") { TextParameters = [OfficerUtils.GetOfficerShortName(newcomer.LocaId), WordsAbout(newcomer)] });
    }

    static string WordsAbout(IdRefs officer) =>
        LocaleUtilities.Localize(new LocaleTextContext("officer_desc_{0}", OfficersLocaleSettings.OfficersCategory) { IdentifierParameters = [officer.LocaId] }, false, false);

    /// <summary>The list makes its views one frame later.</summary>
    void RevealLateComer(IDataContextReceiver view, int index)
    {
        if (_opening == null)
            Reveal(view);
    }

    void Reveal(IDataContextReceiver view)
    {
        var thing = view.GetComponent<IRevealerVisibilityController>()!;
        thing.Show();
        _things.Reveal((RectTransform)view.SceneObject.Transform);
    }
}
