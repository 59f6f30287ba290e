namespace Vantro.Orvex.Starbase;

/// <summary>Says over a module that it has reached a new level.</summary>
public class ModuleUpgradePopupWidget : Widget<ModuleData>
{
    [Stored] TextLocalizer _nameLocalizer;
    [Stored] TextLocalizer _levelLocalizer;

    protected override void OnUpdate()
    {
        // Whoever has waited for the level talks of it, and would hide half of the sign.
        if (DialogueSystem.IsDialogueActive())
            SceneObject.SetActive(false);
    }

    protected override void SetWidgetData()
    {
        _nameLocalizer.SetIdentifierParams(m_context.ModuleID);
        _levelLocalizer.SetTextParameters(m_context.CurrentLevel);
    }
}
