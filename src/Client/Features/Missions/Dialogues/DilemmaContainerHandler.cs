using System;

namespace Vantro.Orvex.Dialogue;

/// <summary>A question, and a card for each answer. What an answer brings is seen on request.</summary>
public class DilemmaContainerHandler : UiBehaviour, IDataContextProvider, ICarouselSelectHandler
{
    public delegate void NextObjectiveSelectedHandler(int index);

    const int RewardsHidden = 0;
    const int RewardsShown = 1;

    [Stored] TextLocalizer _mainText;
    [Stored] SelectableListBase _choiceHandlers;
    [Stored] GenericButtonWidget _rewardInfoButton;
    [Stored] GenericButtonContext _rewardInfoContext = new();
    [Stored] VisibilityController[] _visibilityControllers = [];

    bool _isRewardVisible;

    public News<NextObjectiveSelectedHandler> OnNextObjectiveSelected;

    /// <summary>Nothing is ever picked: an answer counts at once.</summary>
    event Action<int, object> ICarouselSelectHandler.SelectedElementChangedEvent { add { } remove { } }

    protected override void OnEnabled() => OnClick(_rewardInfoButton, OnRewardInfoPressed);

    public void ShowDilemma(DilemmaData dilemma)
    {
        _mainText.SetIdentifierParams(dilemma.QuestionTranslationID);

        _choiceHandlers.ClearAndGenerateContents(this, dilemma.NextObjectives);
        for (var i = 0; i < _choiceHandlers.Count; i++)
        {
            // The server counts the answers that lead nowhere, too.
            var card = _choiceHandlers.Instances[i].SceneObject;
            card.GetComponent<SelectableDisplayElement>()!.UpdateInstanceIdentifier(i);
            card.SetActive(dilemma.NextObjectives[i] != null);
        }

        _rewardInfoButton.SceneObject.SetActive(Array.Exists(dilemma.NextObjectives, static answer => answer?.GetRewards(RewardTypes.All) is { Count: > 0 }));
        _rewardInfoButton.BindDataContext(this, _rewardInfoContext);
        _rewardInfoButton.RefreshAppearance();
    }

    public void Clear() => _choiceHandlers.ClearContents();

    public void ElementAction(int index) => OnNextObjectiveSelected.RaiseBy(listener => listener(index));

    public void RequestSelect(Engine.Component element, bool simulated)
    {
    }

    /// <summary>The card answers as its button does.</summary>
    public void RequestSelect(int index, bool simulated) => ElementAction(index);

    public bool IsIndexSelected(int index) => false;

    void OnRewardInfoPressed()
    {
        _rewardInfoButton.ChangeMeaning();
        _isRewardVisible = !_isRewardVisible;
        foreach (var rewards in _visibilityControllers)
            rewards.Show(_isRewardVisible ? RewardsShown : RewardsHidden);
    }
}
