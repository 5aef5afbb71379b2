namespace Bravura.Game;

/// <summary>How the game plays for one group of players. A setting such as "PROFILE_SETTINGS_BRISK" holds what differs from here.</summary>
public class SettingsProfileData
{
    public int revct = 2; // revives
    public float blnc_enm_hp_coeff = 0.85f;
    public float blnc_plr_hp_coeff = 1;
    public float blnc_incm_coeff = 1;
    public int blnc_shtgn_gift_lvl = 4; // the level that gives the shotgun to who has not bought it
    public bool effects_hitstop; // time stands still for a moment after a hit
    public bool effects_dark_spotlights = true;
    public int prgrind_maxpow_up = 2;
    public int prgrind_maxpow_down = 4;
    public float prgrind_min_dmg_mltpl = 0.06f; // least damage factor of the dynamic difficulty
    public int ctrls_fltr_ms = 35; // milliseconds
    public float ctrls_autoaim_deadzn_fctr = 1.75f;
    public float ctrls_deadzn_coef_flt = 1;
    public float ctrls_rmt_sns_coeff = 1;
    public float gpl_plr_spd_coef = 1;
    public float gpl_enm_spd_coef = 1;
    public float gpl_spdfactor_arcd = 1;
    public float gpl_spdfactor_smpl = 1;
    public float gpl_enm_sght_dstnc_smpl = 1; // ..._smpl: with simple controls, ..._arcd: with two sticks
    public float gpl_enm_sght_angl_smpl = 45;
    public float gpl_enm_sght_dstnc_arcd = 1;
    public float gpl_enm_sght_angl_arcd = 45;
    public float gpl_lndg_bs = 3; // seconds on the loading screen
    public float cmr_base_mult_smpl = 1.1f;
    public float cmr_zoom_mult_smpl = 1.4f;
    public float cmr_base_mult_arcd = 1.1f;
    public float cmr_zoom_mult_arcd = 1.4f;
    public bool sup_smplctrls; // sup_...: what a new player begins with
    public bool sup_fcsmileys = true;
    public bool sup_3d;
    public bool sup_enmvsn;
    public bool trcrenm; // tracer bullets
    public bool trcrplr;
}

/// <summary>When one group of players sees ads. A setting such as "PROFILE_ADS_CALM" holds what differs from here.</summary>
public class AdsProfileData
{
    public int ad_reviv_avail_lvl = 1; // completed levels before a revive is offered
    public int ad_reviv_fail_cnt;
    public int ad_rew_upg_inrow = 300;
    public int ad_rew_interv_sec = 20; // seconds between two rewarded ads
    public int ad_rew_initial_avail_sec = 1;
    public int ad_int_interv_sec = 175; // seconds from any ad to the next forced one
    public int ad_int_lev_comp_req = 3;
    public bool ad_int_lev_fnsh = true; // ad_int_lev_...: an ad may come after a level, before it, when it restarts, when it is left
    public bool ad_int_lev_strt;
    public bool ad_int_lev_rest = true;
    public bool ad_int_lev_ext = true;
    public bool ad_int_req_shtgn_lev_fail = true;
}

public class ProfileInfo
{
    public string Name = "";
    public int Weight;
}

public class ProfilesCollection
{
    public List<ProfileInfo> Profiles = [];
}

/// <summary>Moves players from one group to another; "MISSING" stands for any group that has no settings any more.</summary>
public class ProfileConversion
{
    public string FromProfile = "", ToProfile = "";
}

public class ProfileConversions
{
    public List<ProfileConversion> Conversions = [];
}
