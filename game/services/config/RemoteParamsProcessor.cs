namespace Bravura.Game;

/// <summary>
/// The other provider: see <see cref="GlobalCommons.useMetricsRemoteSettings"/>. If a file is unreadable, the settings never count as
/// fetched: the first scene waits as long as it may, then goes on with what could be read, and a new player is not reported.
/// </summary>
public class RemoteParamsProcessor : SettingsFileProvider
{
    public RemoteParamsProcessor(GlobalCommons app) : base(app) => RemoteSettingsFetched = Fetch();
}
