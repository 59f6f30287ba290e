using System;
using System.Linq;
using Newtonsoft.Json;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>Chooses one of the templates, to change it or to play as it says.</summary>
public class PlayerTemplateSelector : TemplateSignIn
{
    [Stored] Dropdown _templateDropdown;

    bool _isStarted;

    static PlayerTemplateManager Manager => PlayerTemplateManager.Instance;

    protected override long Action => PlayerTemplateManager.CreateAction;

    /// <summary>The list can be filled only when it has its place.</summary>
    protected override void OnStarted()
    {
        _isStarted = true;
        _templateDropdown.OnSelectedOptionChangeEvent += OnTemplateSelected;
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (!_isStarted)
            return;

        Hear(ref Manager.OnTemplatesListChanged, SetupInstanceDropdown);
        SetupInstanceDropdown();
    }

    public void SetupInstanceDropdown()
    {
        var selected = Manager.Templates.Count == 0 ? -1 : Math.Max(0, Manager.CurrentTemplateId);
        _templateDropdown.SetPlainOptions(Manager.Templates.Select(static template => PlainText.OfName(template.templateName!)), selected);
        if (selected < 0)
            _templateDropdown.SelectedIndex = selected;
    }

    /// <summary>Takes what the file says now: testers also write in it while the game runs.</summary>
    protected override void Make(IPlayerMaker maker, int world, Action<(string Email, string Password)?> made)
    {
        if (Manager.GetEditModel() is { } template)
            maker.MakeFrom(world, JsonConvert.SerializeObject(template), made);
        else
            made(null);
    }

    void OnTemplateSelected(int id, int before)
    {
        if (id != Manager.CurrentTemplateId)
            Manager.SetTemplateId(id);
        if (_semaphoreButtonListener != null)
            _semaphoreButtonListener.Interactable = id >= 0;
    }
}
