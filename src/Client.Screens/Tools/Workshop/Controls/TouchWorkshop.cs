namespace Vantro.Client.Tools;

/// <summary>What answers to more than a click: holding, writing and flicking.</summary>
public sealed class TouchWorkshop : Behaviour, IDataContextProvider
{
    [Stored] TapAndHoldController hold = null!;
    [Stored] Label holdText = null!;
    [Stored] InputFieldWidget input = null!;
    [Stored] Label inputText = null!;

    int holds;

    protected override void OnStarted()
    {
        hold.OnHoldCompleted += () => holdText.Text = $"Held {++holds}×";
        input.BindDataContext(this, new InputFieldContext
        {
            PlaceholderText = "Name your ship", CharacterValidation = TextValidation.Name, ShouldRefocusOnEnd = true,
            OnInputFieldValueChanged = text => inputText.Text = $"{text.Length} / {input.CharacterLimit}",
            OnInputFieldEnd = () => inputText.Text = $"Ahoy, {input.Text}"
        });
        input.RefreshAppearance();
    }
}
