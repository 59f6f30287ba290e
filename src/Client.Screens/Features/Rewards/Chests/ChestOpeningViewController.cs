using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Rewards;

/// <summary>A crate opens and gives way to what was in it, the best at the end. A click anywhere shows all of it at once.</summary>
public class ChestOpeningViewController : GenericRewardsScreenViewController
{
    static readonly int OpenParameter = NameHash.Of("Open");
    static readonly int SkipParameter = NameHash.Of("Skip");
    static readonly int DoneParameter = NameHash.Of("Done");

    [Stored] Animator _room;
    [Stored] Animator _stage;
    [Stored] ImageSelector _crate;
    [Stored] ImageSelector _lid;
    [Stored] TextLocalizer _crateName;
    [Stored] Button _skipButton;

    /// <summary>The large card in the middle.</summary>
    [Stored] OfficerGainWidget _best;

    /// <summary>The other people that came out.</summary>
    [Stored] BaseListContainer _peopleLeft;

    /// <inheritdoc cref="_peopleLeft"/>
    [Stored] BaseListContainer _peopleRight;

    /// <summary>The line that introduces somebody who joins, at the end.</summary>
    [Stored] TextLocalizer _line;

    /// <summary>Seconds until the lid is off.</summary>
    [Stored] float _timeToOpen = 0.9f;

    /// <summary>Seconds between two things.</summary>
    [Stored] float _timeBetweenThings = 0.07f;
    [Stored] float _timeBetweenPeople = 0.28f;

    /// <summary>Seconds for which the crate holds back somebody rare.</summary>
    [Stored] float _timeOfSuspense = 0.7f;

    Routine? _opening;

    /// <summary>What isn't shown on a card.</summary>
    protected override List<InventoryItem> Rewards => m_context.FlattenedItemsList.Except(People).OrderByDescending(static item => (int)item.Rarity.Value).ToList();

    /// <summary>The cards: as many as there is room for, first who joins, then the rarest.</summary>
    List<InventoryItem> People => m_context.FlattenedItemsList.Where(static item => item.Officer != null)
        .OrderByDescending(OfficerGainWidget.HasJoined).ThenByDescending(static item => item.Officer.Spec.Rarity).Take(Screen.Width < Screen.Height ? 3 : 6).ToList();

    /// <summary>The cards in the order in which they come: the best at the end.</summary>
    IEnumerable<IDataContextReceiver> Cards
    {
        get
        {
            var people = People;
            return _peopleLeft.Instances.Concat(_peopleRight.Instances).Append(_best)
                .Where(view => view.Context is InventoryItem).OrderByDescending(view => people.IndexOf((InventoryItem)view.Context!));
        }
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _crate.Identifier = $"chests/lootchest_{m_context.IdRefs?.ArtId}";
        _lid.Identifier = $"chests/lid_{m_context.IdRefs?.ArtId}";
        _crateName.SetIdentifierParams(m_context.IdRefs?.LocaId ?? 0);
        OnClick(_skipButton, ShowAll);

        var people = People;
        _best.Transform.Parent!.Parent!.SceneObject.SetActive(people.Count > 0);
        _best.Present(this, people.FirstOrDefault());
        // The better ones stand next to the best.
        _peopleLeft.ClearAndGenerateContents(this, people.Where((_, place) => place % 2 == 1).Reverse().ToList());
        _peopleRight.ClearAndGenerateContents(this, people.Where((_, place) => place > 0 && place % 2 == 0).ToList());
        foreach (var list in new[] { _peopleLeft, _peopleRight })
            list.OnDidBindAction += RevealLateComer;

        _rewardsList.SceneObject.SetActive(false);
        _room.ShineFor([]);
        _stage.SetBool(DoneParameter, false);
        _stage.SetTrigger(OpenParameter);
        _opening = StartRoutine(Open());
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        StopRoutine(_opening);
        _opening = null;
        foreach (var list in new[] { _peopleLeft, _peopleRight })
        {
            list.OnDidBindAction -= RevealLateComer;
            list.ClearContents();
        }

        _best.Drop();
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
        ShowThings();
        yield return _timeBetweenPeople + Rewards.Count * _timeBetweenThings;
        foreach (var card in Cards.ToList())
        {
            if (card.Context is InventoryItem { Rarity.Value: >= RarityState.Values.Rare })
                yield return _timeOfSuspense;
            Reveal(card);
            yield return _timeBetweenPeople;
        }

        Finish();
    }

    void ShowAll()
    {
        if (_opening == null)
            return;

        StopRoutine(_opening);
        _stage.SetTrigger(SkipParameter);
        ShowThings();
        foreach (var card in Cards.ToList())
            Reveal(card);
        Finish();
    }

    /// <summary>The list lets them appear one after the other.</summary>
    void ShowThings()
    {
        _crate.Identifier = $"chests/open_{m_context.IdRefs?.ArtId}";
        _room.ShineFor(m_context.FlattenedItemsList);
        _rewardsList.SceneObject.SetActive(Rewards.Count > 0);
    }

    void Finish()
    {
        _opening = null;
        _stage.SetBool(DoneParameter, true);
        if (OfficerGainWidget.Introduce(People.Find(OfficerGainWidget.HasJoined)) is { } words)
            _line.SetContext(words);
    }

    /// <summary>The lists make their views one frame later.</summary>
    void RevealLateComer(IDataContextReceiver view, int index)
    {
        if (_opening == null)
            Reveal(view);
    }

    static void Reveal(IDataContextReceiver view) => view.GetComponent<IRevealerVisibilityController>()!.Show();
}
