namespace Bravura.Game;

/// <summary>How the game server answers the greeting of a new run.</summary>
public class HandshakeResponse
{
    /// <summary>The server's time in whole seconds since 1970.</summary>
    public string current_ts = "";
    public bool is_eu_ip, is_ca_ip;
    public string new_user_id = "";
    public int rewarded_level_plays;
    public int token_ttl; // seconds
    public string country_code = "", region_code = "";
}
