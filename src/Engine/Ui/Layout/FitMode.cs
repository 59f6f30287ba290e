/*
 * Names three choices; a field left unset is None.
 */
namespace Vantro.Engine.Ui;

public enum FitMode
{
    None,
    Min,
    Preferred,
}
