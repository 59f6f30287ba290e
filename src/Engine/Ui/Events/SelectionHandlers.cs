namespace Vantro.Engine.Ui;

// What a component implements to be told of the selection and of the keys that go to it.
public interface ISelectHandler
{
    void OnSelect(UiEvent e);
}

public interface IDeselectHandler
{
    void OnDeselect(UiEvent e);
}

/// <summary>Told in each frame as long as it is selected. Using the event keeps keys from moving the selection.</summary>
public interface IUpdateSelectedHandler
{
    void OnUpdateSelected(UiEvent e);
}

public interface IMoveHandler
{
    void OnMove(MoveEvent e);
}

public interface ISubmitHandler
{
    void OnSubmit(UiEvent e);
}

public interface ICancelHandler
{
    void OnCancel(UiEvent e);
}
