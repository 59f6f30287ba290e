using System;

namespace Vantro.Orvex.Dialogue;

/// <summary>Does what the button at the end of a dialogue says.</summary>
public interface IDialogueCTAHandler
{
    void SetData(object dataObject);
    void HandleCTA(ButtonAction buttonAction);
}

/// <summary>Puts the one button there that a dialogue ends with.</summary>
public class DialogueCTAButtonSpawner : Behaviour
{
    [Stored] PrefabPopulator _collectPopulator;
    [Stored] PrefabPopulator _visitPopulator;

    (Button Button, Action Callback)? _collectButton;
    (Button Button, Action Callback)? _visitButton;

    protected override void OnDestroyed() => ClearButtons();

    public void SpawnButton(ButtonAction buttonAction, Action callback)
    {
        if (buttonAction == ButtonAction.Collect)
            _collectButton = Spawn(_collectPopulator, callback);
        else if (buttonAction == ButtonAction.Visit)
            _visitButton = Spawn(_visitPopulator, callback);
    }

    public void ClearButtons()
    {
        Clear(_collectPopulator, ref _collectButton);
        Clear(_visitPopulator, ref _visitButton);
    }

    static (Button Button, Action Callback)? Spawn(PrefabPopulator populator, Action callback)
    {
        var button = populator.AddElement().GetComponentInChildren<Button>(includeInactive: true);
        if (button == null)
            return null;
        button.Clicked.Add(callback);
        return (button, callback);
    }

    static void Clear(PrefabPopulator populator, ref (Button Button, Action Callback)? spawned)
    {
        if (spawned is { } old && old.Button != null)
            old.Button.Clicked.Remove(old.Callback);
        spawned = null;
        if (populator != null)
            populator.ClearElements();
    }
}
