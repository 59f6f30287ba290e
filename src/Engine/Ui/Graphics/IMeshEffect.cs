namespace Vantro.Engine.Ui;

/// <summary>A component that rewrites the mesh of the graphics on its object, each time one was built. Disabled ones are left out.</summary>
public interface IMeshEffect
{
    void ModifyMesh(UiMesh mesh);
}
