/*
 * Describes the handlers of IProgressAdapter.ProgressChanged, which get both figures and both step
 * names.
 */
namespace Vantro.Engine.Login.Core;

public delegate void ProgressChangedDelegate(LoginType loginType, float totalProgress, float stepProgress, ProgressStep step, string stepMinor);
