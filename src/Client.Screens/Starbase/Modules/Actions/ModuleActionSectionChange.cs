namespace Vantro.Orvex.Starbase;

/// <summary>Leads to another part of the game, once that is open.</summary>
public class ModuleActionSectionChange : Behaviour, IStarbaseModuleAction
{
    [Stored] Button _actionButton;
    [Stored] TextLocalizer _buttonLocalizer;

    ModuleActionDatabaseEntry? _actionData;

    protected override void OnStarted() => _actionButton.Clicked.Add(HandleActionClick);

    public void SetData(ModuleData moduleData, ModuleActionDatabaseEntry actionData)
    {
        _actionData = actionData;
        _actionButton.Interactable = SectionSceneChangeController.IsOpen(actionData.SectionParameter);
        _buttonLocalizer.SetIdentifierParams(actionData.LocaId);
    }

    void HandleActionClick()
    {
        if (_actionData != null)
            _actionData.SectionParameter.Enter();
    }
}
