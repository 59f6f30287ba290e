/*
 * Plays the opening of a crate and reveals its rewards one by one, from a reversed copy of the
 * context's list. AboutToShow starts the routine Open, which counts the views it has shown in
 * _revealed. Open running to its end and ShowAll cutting it short both close with Finish. A
 * non-null _opening means the reveal is still running, and the buttons and RevealLateComer decide
 * by it. AboutToHide stops the routine and removes the handlers.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.SharedFeatures;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Rewards;

/// <summary>A crate opens, and what was in it comes out one after the other, the best at the end. A click anywhere shows all of it at once.</summary>
public class ChestOpeningViewController : GenericRewardsScreenViewController
{
    static readonly int OpenParameter = NameHash.Of("Open");
    static readonly int SkipParameter = NameHash.Of("Skip");
    static readonly int DoneParameter = NameHash.Of("Done");

    [Stored] Animator _stage = null!;
    [Stored] ImageSelector _crate = null!;
    [Stored] ImageSelector _lid = null!;
    [Stored] TextLocalizer _crateName = null!;
    [Stored] Button _skipButton = null!;

    /// <summary>Seconds until the lid is off.</summary>
    [Stored] float _timeToOpen = 1.5f;
    [Stored] float _timeBetweenGains = 0.28f;

    /// <summary>Before something rare.</summary>
    [Stored] float _timeOfSuspense = 0.7f;

    Routine? _opening;
    int _revealed;

    /// <summary>Like things together.</summary>
    protected override List<InventoryItem> Rewards => Enumerable.Reverse(m_context.FlattenedItemsList).ToList();

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _crate.Identifier = $"chests/open_{m_context.IdRefs?.ArtId}";
        _lid.Identifier = $"chests/lid_{m_context.IdRefs?.ArtId}";
        _crateName.SetIdentifierParams(m_context.IdRefs?.LocaId ?? 0);
        _skipButton.Clicked.Add(ShowAll);
        _rewardsList!.OnDidBindAction += RevealLateComer;
        _revealed = 0;
        // Finish left this true after an earlier opening, so it is reset before the stage opens
        // again.
        _stage.SetBool(DoneParameter, false);
        _stage.SetTrigger(OpenParameter);
        _opening = StartRoutine(Open());
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        StopRoutine(_opening);
        _opening = null;
        _skipButton.Clicked.Remove(ShowAll);
        _rewardsList!.OnDidBindAction -= RevealLateComer;
    }

    /// <summary>Nobody takes what he hasn't seen.</summary>
    protected override void OnCollectClicked()
    {
        if (_opening != null)
            ShowAll();
        else
            base.OnCollectClicked();
    }

    IEnumerator Open()
    {
        // Also gives the list time to make its views, which are fetched by index below.
        yield return _timeToOpen;
        while (_revealed < _rewardsList!.Count)
        {
            var view = _rewardsList.Instances[_revealed];
            // The pause comes before its reward. With the default times a common and then a rare
            // one appear after 1.78 and 2.48 seconds.
            yield return view.Context is InventoryItem { Rarity.Value: >= RarityState.Values.Rare } ? _timeOfSuspense : _timeBetweenGains;
            Reveal(view);
            // Counted only after the reveal, so a skip during the pause still includes the waiting
            // view.
            _revealed++;
        }

        yield return _timeBetweenGains;
        Finish();
    }

    void ShowAll()
    {
        // The skip button stays connected after the end, and later clicks must not reveal or
        // trigger anything again.
        if (_opening == null)
            return;

        StopRoutine(_opening);
        _stage.SetTrigger(SkipParameter);
        // With 2 of 5 revealed, this shows the views at 2, 3 and 4.
        foreach (var view in _rewardsList!.Instances.Skip(_revealed))
            Reveal(view);
        Finish();
    }

    void Finish()
    {
        _opening = null;
        _stage.SetBool(DoneParameter, true);
    }

    /// <summary>The list makes its views one frame later.</summary>
    void RevealLateComer(IDataContextReceiver view, int index)
    {
        // While the opening runs, a new view is left for Open to reveal in its turn.
        if (_opening == null)
            Reveal(view);
    }

    static void Reveal(IDataContextReceiver view) => view.GetComponent<IRevealerVisibilityController>().Show();
}
