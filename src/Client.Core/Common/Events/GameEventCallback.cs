/*
 * The signature shared by group and single-event listeners; data may be null.
 */
namespace Vantro.Client.Core;

public delegate void GameEventCallback(HashedGameEvent gameEvent, object? data);
