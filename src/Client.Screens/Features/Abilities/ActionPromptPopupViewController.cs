namespace Vantro.Orvex.HUD;

/// <summary>What an ability would do, for how long and at what price, before it is used. Whoever leaves without an answer has declined.</summary>
public class ActionPromptPopupViewController : ViewController<ActionCostContext>, IDataContextProvider
{
    const int ActionDismiss = 0;
    const int ActivateAction = 1;
    const int Milliseconds = 1000;

    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _message;
    [Stored] ResourceCostWidget _price;
    [Stored] GenericButtonWidget _rightButton;
    [Stored] GenericButtonWidget _leftButton;
    [Stored] ActivatedShipAbilitiesSettings _shipAbilitiesSettings;

    ActionCostContext? _unanswered;

    protected override void AboutToShow()
    {
        if (CanvasContext is not { } action)
            return;

        _unanswered = action;
        _price.Present(this, action.AbilityActivationCost);
        if (_shipAbilitiesSettings.TryGetLocaleSettings(action.ActivatedAbilityType, out var texts))
        {
            object id = _shipAbilitiesSettings.GetAbilityLocaId(action.AbilityId);
            _title.SetContext(new LocaleTextContext(texts.ActivationPopupTitle) { IdentifierParameters = [id] });
            _message.SetContext(new LocaleTextContext(action.IsTargetOwnedShip ? texts.ActivationPopupDetailsOwnShip : texts.ActivationPopupDetailsOtherShip)
            {
                IdentifierParameters = [id], TextParameters = [LocaleUtilities.LocalizeTimeToDynamicDegrees(action.AbilityDuration * Milliseconds)]
            });
        }

        OnClick(_rightButton, Confirm);
        OnClick(_leftButton, canvasController.Hide);
    }

    protected override void AboutToHide()
    {
        _price.Drop();
        Answer(ActionDismiss);
    }

    void Confirm()
    {
        if (_unanswered is not { } action)
            return;

        CostHelperUtility.Pay([action.AbilityActivationCost], () =>
        {
            Answer(ActivateAction);
            canvasController.Hide();
        });
    }

    void Answer(int outcome)
    {
        var action = _unanswered;
        _unanswered = null;
        action?.OnActivation?.Invoke(outcome);
    }
}
