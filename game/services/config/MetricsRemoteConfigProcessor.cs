namespace Bravura.Game;

/// <summary>The usual provider. Whatever the files give counts as the answer; developers are stopped at a bad value.</summary>
public class MetricsRemoteConfigProcessor : SettingsFileProvider
{
    public MetricsRemoteConfigProcessor(GlobalCommons app) : base(app)
    {
        Fetch();
        RemoteSettingsFetched = true;
    }

    protected override void Complain(string problem)
    {
        if (GlobalCommons.IsDevMode) throw new FormatException($"{problem}; the settings after it are not read");
        base.Complain(problem);
    }

    protected override void WelcomeNewPlayer()
    {
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.init_new);
        base.WelcomeNewPlayer();
    }
}
