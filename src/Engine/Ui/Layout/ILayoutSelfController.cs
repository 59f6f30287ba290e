namespace Vantro.Engine.Ui;

/// <summary>Sizes its own object, before the object's groups place the children.</summary>
public interface ILayoutSelfController : ILayoutController;
