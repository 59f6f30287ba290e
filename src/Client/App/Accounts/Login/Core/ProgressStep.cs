/*
 * Names the major stages that IProgressAdapter reports beside its figures.
 */
namespace Vantro.Engine.Login.Core;

public enum ProgressStep
{
    Authentication, AccountLogin, LastStep
}
