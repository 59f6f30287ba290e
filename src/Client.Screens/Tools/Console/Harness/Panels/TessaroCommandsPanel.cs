/*
 * Runs the tester's panel for browsing, recording and following tests. The tests lie in one list
 * with an index to the one shown; Turn alone changes that index, and stops recording and playing
 * first. AutomationRunner records and plays, and its events come back here to move the command
 * editor, save and show where the results are. Only the tester's own test is recorded into and
 * written to its file, which is watched while the panel is enabled; tests from the game and from
 * the service are added at the end as they arrive.
 */
using System.Collections.Generic;

namespace Halvane.Tessaro;

/// <summary>The book of tests: records what the tester presses, shows where the target of each command is, and follows a test that is played.</summary>
public sealed class TessaroCommandsPanel : Behaviour
{
    [Stored] Label _testNameLabel;
    [Stored] Label _feedbackLabel;
    [Stored] Label _recordButtonLabel;
    [Stored] Label _playButtonLabel;
    [Stored] Label _accountLabel;
    [Stored] SceneObject _signIn;
    [Stored] SceneObject _signOut;
    [Stored] TessaroEditCommandPanel _editCommandPanel;

    /// <summary>Come on top of the tester's own tests and those of the game.</summary>
    [Stored] TessaroTest[] _moreTests = [];

    readonly List<TessaroTest> _tests = [];
    readonly HashSet<BotStoryDefinition> _stories = [];
    AutomationRunner _runner = null!;
    AuthService _account = null!;
    OwnTest _ownTest = null!;
    int _shown;

    /// <summary>
    /// The list is never empty once OnCreated has run, as it holds the own test and nothing is
    /// removed from it.
    /// </summary>
    TessaroTest Test => _tests[_shown];

    protected override void OnCreated()
    {
        (_runner, _account, _ownTest) = (AutomationRunner.Instantiate(), ServiceFactory.Resolve<AuthService>(), new OwnTest());
        _tests.AddRange([.. _moreTests, _ownTest.Test]);
        _runner.Recorder.Recorded += OnRecorded;
        _runner.TestRunner.OnTestFinished += OnFinished;
        _account.OnLoginStatusChanged += ShowAccount;
        _ownTest.Changed += OnOwnTestChanged;
        _editCommandPanel.Edited += Save;
    }

    protected override void OnStarted()
    {
        // Without an address no test is asked for; with one, AddTestOfService takes the answer.
        if (AutomationConfigProvider.AutomationConfigUrl != "")
            StartRoutine(AutomationConfigProvider.GetAutomationConfig(AddTestOfService));
        if (AuthService.IsPriorSessionLoginPending)
            _account.CompletePriorSessionLogin(ShowAccount);
        ShowAccount();
        Turn(0);
    }

    protected override void OnEnabled()
    {
        _ownTest.Watch(true);
        // There are none before the login.
        foreach (var story in Hub.AssetBundles.AssetLookup.GetAssetIndexEntries<BotStoryDefinition>() ?? [])
        {
            // The set remembers stories across openings, so each is requested once though this
            // runs whenever the panel is enabled.
            if (_stories.Add(story))
                story.Resource.GetLoadedResource<TessaroTest>(this, _tests.Add, null, SceneObject);
        }
    }

    /// <summary>Hides the panel only: a run goes on.</summary>
    protected override void OnDisabled()
    {
        _ownTest.Watch(false);
        _runner.Recorder.End();
    }

    /// <summary>Goes on to the next test, or back to the one before.</summary>
    public void Turn(int step)
    {
        _runner.Recorder.End();
        _runner.TestRunner.Stop();
        // Wraps at both ends: with four tests, a step of -1 from index 0 gives (0 - 1 + 4) % 4 =
        // 3. Adding the count keeps the sum from going negative, which holds for steps down to
        // minus the count.
        _shown = (_shown + step + _tests.Count) % _tests.Count;
        _testNameLabel.Text = Test.Name;
        _editCommandPanel.Show(Test);
        ShowMode(Test.Commands.Count == 0 ? "Nothing is recorded yet" : "");
    }

    /// <summary>Records into the tester's own test.</summary>
    public void ToggleRecording()
    {
        if (_runner.Recorder.IsRecording)
        {
            _runner.Recorder.End();
            ShowMode("");
            return;
        }

        // The step is the distance to the own test: from index 3 to index 1 it is -2. Begin has to
        // follow, since Turn ends recording.
        Turn(_tests.IndexOf(_ownTest.Test) - _shown);
        _runner.Recorder.Begin(Test);
        ShowMode("Press in the game what belongs to the test");
    }

    public void SetRecordWaits(bool on) => _ownTest.Test.RecordWaits = on;

    public void ToggleRun()
    {
        if (_runner.TestRunner.IsRunning)
        {
            _runner.TestRunner.Stop();
            ShowMode("");
            return;
        }

        if (Test.Commands.Count == 0)
            return;

        // Otherwise the presses made while following the test would be recorded into it.
        _runner.Recorder.End();
        // Connected before the run starts, so that the first command to run is shown too.
        foreach (var command in Test.Commands)
            command.OnStatusChanged += ShowProgress;
        _runner.TestRunner.Run(Test);
        ShowMode("Play the test: the run waits for each target");
    }

    public void FindTarget()
    {
        if (_editCommandPanel.CurrentCommand is not { } command)
            return;

        if (Target.Find(command) is { } target && target.IsVisible())
        {
            _runner.Feedback.ShowFeedback($"\"{target.Name}\" is here", isError: false);
            _runner.Feedback.Highlight(target);
        }
        else
        {
            _runner.Feedback.ShowFeedback("Its target can't be seen now", isError: true);
        }
    }

    public void DeleteCommand() => _editCommandPanel.DeleteCommand();

    public void SignIn(string provider)
    {
        _accountLabel.Text = "Go on in your browser";
        if (provider == "Facebook")
            _account.LoginFacebook(ShowAccount);
        else
            _account.LoginGoogle(ShowAccount);
    }

    public void SignOut() => _account.Logout();

    /// <summary>
    /// Takes both button labels from the runner's state, so call it after starting or stopping, not
    /// before.
    /// </summary>
    void ShowMode(string words)
    {
        _feedbackLabel.Text = words;
        _recordButtonLabel.Text = _runner.Recorder.IsRecording ? "STOP" : "RECORD";
        _playButtonLabel.Text = _runner.TestRunner.IsRunning ? "STOP" : "FOLLOW";
    }

    void ShowAccount()
    {
        _accountLabel.Text = _account.IsLoggedIn ? "Signed in at the testers' service" : "Not signed in at the testers' service";
        _signIn.SetActive(!_account.IsLoggedIn);
        _signOut.SetActive(_account.IsLoggedIn);
    }

    void ShowProgress(TessaroCommand command, TessaroCommandStatus status)
    {
        if (status == TessaroCommandStatus.Running)
            _editCommandPanel.GoTo(Test.Commands.IndexOf(command));
    }

    void OnRecorded()
    {
        // The new command is last even when waits are recorded, as AddCommand puts the wait before
        // it.
        _editCommandPanel.GoTo(Test.Commands.Count - 1);
        Save();
    }

    void OnFinished() => ShowMode($"Results: {SessionSummaryPublisher.Folder}/{Test.OutputFilename}.txt");

    void OnOwnTestChanged()
    {
        // A step of 0 shows the same test again with its new commands, and ends any recording or
        // run of the old ones.
        if (ReferenceEquals(Test, _ownTest.Test))
            Turn(0);
    }

    /// <summary>Saves the tester's own; those of the game and the service stay as they came.</summary>
    void Save()
    {
        if (ReferenceEquals(Test, _ownTest.Test))
            _ownTest.Save();
    }

    void AddTestOfService(string json)
    {
        // An unreadable answer leaves the tests as they were.
        if (TessaroJson.ReadCommands(json) is not { } commands)
            return;

        var test = SettingsAsset.Create<TessaroTest>();
        test.Name = "The service's test";
        test.Commands.AddRange(commands);
        _tests.Add(test);
    }
}
