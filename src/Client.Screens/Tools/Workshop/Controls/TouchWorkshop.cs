/*
 * Writes to a label what a hold button and a text field report: completed holds are counted,
 * typing shows the length against the limit, and the end of input shows the whole text.
 */
namespace Vantro.Client.Tools;

/// <summary>What answers to more than a click: holding, writing and flicking.</summary>
public sealed class TouchWorkshop : Behaviour, IDataContextProvider
{
    [Stored] TapAndHoldController hold;
    [Stored] Label holdText;
    [Stored] InputFieldWidget input;
    [Stored] Label inputText;

    int holds;

    protected override void OnStarted()
    {
        // Counted up before it is written, so the first hold reads 1.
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
